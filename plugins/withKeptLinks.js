const changeLibrary = require('./changeLibrary');

const TELL =
  '[[NSNotificationCenter defaultCenter] postNotificationName:RNBranchLinkOpenedNotification object:nil userInfo:result];';

// On a good line the link service can answer before an iPhone has read the app's script. Nobody was there then to keep
// what it said, and a link that had started the app led nowhere.
const KEEP = `initSessionWithLaunchOptionsResult = @{
            RNBranchLinkOpenedNotificationErrorKey: error.localizedDescription ?: NSNull.null,
            RNBranchLinkOpenedNotificationParamsKey: params ?: NSNull.null,
            RNBranchLinkOpenedNotificationUriKey: [result[RNBranchLinkOpenedNotificationUriKey] absoluteString] ?: NSNull.null
        };
        ${TELL}`;

module.exports = changeLibrary('react-native-branch', 'ios', { 'RNBranch.m': [[TELL, KEEP]] });
