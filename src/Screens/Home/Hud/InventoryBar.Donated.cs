using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Aboard the fleet's starbase the crew tab lists whom members have lent.</summary>
public sealed partial class InventoryBar
{
    public List<CharacterEntity> unborrowedCharacters { get; } = [];

    private void ShowDonatedCrew() => Later.Answer();
}
