// What phones lack. Imported before everything else.
import './arrays';
import './textSize';
import './timers';
import '../restart';
