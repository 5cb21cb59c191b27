namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class BattleFrameController
{
    public List<QVCommand> GetCommandsByCommandType(BattleCommandType type, GameEntity? target) => type switch
    {
        BattleCommandType.Escape => allBattleCommands.FindAll(c => c.CommandType == type),
        BattleCommandType.SetPower or BattleCommandType.SetItem or BattleCommandType.SetTarget
            or BattleCommandType.UseSpecialPower or BattleCommandType.SetTargetMode =>
            allBattleCommands.FindAll(c => c.CommandType == type && c.target is { } aim && target != null
                && aim.GameEntityType == target.GameEntityType && aim.Id == target.Id),
        _ => [],
    };

    /// <summary>Takes over an adventure's battle. Adventures have no frame loop, and need nothing else here.</summary>
    public void InitAdventureFrameController(QVBattle battle) => CurrentBattle = battle;

    public RoomBattleEntity? FindRoomEntityByRoomIdNotOnShip(int roomId, int shipId) =>
        allRoomEntities.TryGetValue(roomId, out var room) && room.Room!.ShipId != shipId ? room : null;

    /// <summary>Despite its name, true for outcomes that aren't valid: those that a fought battle can't have.</summary>
    public static bool CheckOutcomeTypeValidity(OutcomeType outcome) =>
        outcome is not (>= OutcomeType.AttackerWon and <= OutcomeType.Draw);
}
