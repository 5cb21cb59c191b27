using Quorvane.Engine;

namespace Quorvane.Game;

public partial class Configuration
{
    /// <summary>Shows every running offer, whatever it asks of the player.</summary>
    [PerSession] public static partial bool showAllBankOffers { get; set; }
}
