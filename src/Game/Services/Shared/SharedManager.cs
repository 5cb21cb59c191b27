namespace Quorvane.Game;

/// <summary>
/// Small services that panels, scenes and rules all over the game share. What it runs itself outlives the scene. Other
/// parts are in <c>Services/Coding</c>, <c>Services/Time</c> and <c>Design/Rewards</c>.
/// </summary>
public partial class SharedManager : SingletonManager<SharedManager>;
