using Quorvane.Engine;

namespace Quorvane.Game;

public partial class LocalizationManager : SingletonManager<LocalizationManager>
{
    /// <summary>The language that the server speaks to this player.</summary>
    [PerSession(Start = "en")] public static partial string CurrentServerLanguage { get; set; }
}
