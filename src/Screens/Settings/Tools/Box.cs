using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A box over the whole screen, to see whether it is there.</summary>
public sealed class Box : Component;
