using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A defeat away from the ship, in a story or by crew alone.</summary>
public sealed class DefeatPanel : Component
{
    public ResultBand result = null!;
    public ResultCrew crew = null!;

    public Image defeatImage => result.emblem;

    /// <param name="message">What to do about it.</param>
    /// <param name="winner">The enemy to remember for the next try.</param>
    public void ShowDefeat(string message, bool showLosses, IReadOnlyList<QVCharacter>? fallen = null,
        QVCharacter? winner = null)
    {
        Object.Active = true;
        SoundManager.Instance.PlayMusic("Loose");
        result.Show("DEFEAT", "defeat", ResultBand.Red, message);
        result.spoils.Active = showLosses;
        crew.Mourn(fallen ?? [], winner);
    }

    /// <summary>
    /// Shows what a story's battle cost. The minerals and the gas are what is left; a store of 0 isn't drawn.
    /// </summary>
    public void ShowStoryLosses(int minerals, int gas, int mineralCapacity, int gasCapacity, QVBattle battle)
    {
        result.ShowLoss("icon.mineral.large", "Minerals", battle.AttackerLoseMineralsResult,
            minerals + battle.AttackerLoseMineralsResult, mineralCapacity);
        result.ShowLoss("icon.gas.large", "Gas", battle.AttackerLoseGasResult, gas + battle.AttackerLoseGasResult,
            gasCapacity);
    }
}
