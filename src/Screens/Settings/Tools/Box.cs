using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A box over the whole screen, to see how far the screen reaches.</summary>
public sealed class Box : Component;
