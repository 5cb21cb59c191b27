using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class RoomEntity
{
    public List<CharacterEntity> OwnedFriendlyCharactersInRoom =>
        friendlyCharactersInRoom.FindAll(static member => member.Character.IsOwnedByPlayer);

    /// <summary>Whether a crew member here is still an egg.</summary>
    public bool HasPrestigingCrew => friendlyCharactersInRoom.Exists(static member => !member.Character.IsAvailable);

    /// <summary>Shows the range if it is hidden, and hides it otherwise.</summary>
    public void ToggleRangeMarker() => ToggleRangeMarker(maxRangeMarker.OrNull()?.Active != true);

    public List<ModuleBattleEntity> ModuleBattleEntities =>
        [.. modules.OfType<ModuleBattleEntity>().Where(static module => module.IsAlive())];

    public void ActivateAllModules()
    {
        foreach (var module in modules) module.Object.Active = true;
    }
}
