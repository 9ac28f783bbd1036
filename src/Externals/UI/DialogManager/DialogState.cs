/*
 * Names the stages through which FadingDialog takes a dialog.
 */
namespace Externals;

public enum DialogState { HIDDEN = 0, FADING_IN = 1, FADING_OUT = 2, SHOWN = 3 }
