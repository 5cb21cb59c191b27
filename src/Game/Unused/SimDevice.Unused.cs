namespace Quorvane.Game;

/// <summary>Phones whose notches can be tried out in a window.</summary>
public enum SimDevice { None = 0, iPhoneX = 1, iPhoneXsMax = 2, Pixel3XL_LSL = 3, Pixel3XL_LSR = 4 }
