namespace Quorvane.Game;

/// <summary>
/// Small services that panels, scenes and rules all over the game share. What it runs itself outlives the scene.
/// </summary>
public partial class SharedManager : SingletonManager<SharedManager>;
