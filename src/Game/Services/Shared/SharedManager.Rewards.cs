using Quorvane.Engine;

namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>The entries of a reward or cost text. Achievements that the player has earned already are left out.</summary>
    public static QVResourceGroup[] ParseRewardStrings(string? theString, bool includeZero = false, char separator = '|') => Later.Answer<QVResourceGroup[]>();
}
