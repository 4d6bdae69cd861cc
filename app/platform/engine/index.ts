// Browsers have what phones lack, and a way of their own with texts.
import './translatedTexts';
