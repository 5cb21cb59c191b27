using Quorvane.Engine;

namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>What a special ability does in a battle or in an adventure, with its power worked into the text.</summary>
    public static string GetAbilityDescriptionString(SpecialAbilityType ability, bool adventure, double abilityStat) => Later.Answer<string>();
}
