using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The base of all managers that send server requests.</summary>
public abstract partial class SimpleManager : Component;
