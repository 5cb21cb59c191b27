namespace Quorvane.Engine;

/// <summary>The numbers are stored in preferences: never change one.</summary>
public enum WindowMode { FullScreen = 0, Borderless = 1, Windowed = 3 }

/// <summary>Where a window is and how large it is, in the system's own units.</summary>
public readonly record struct WindowPlace(int X, int Y, int Width, int Height, bool IsMaximized);

/// <summary>A size of the screen in pixels, and its frames a second.</summary>
public readonly record struct Resolution(int Width, int Height, int Rate);
