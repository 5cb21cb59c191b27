using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The display, as the simulation uses it. Without one nothing is shown, and a question is answered with no.
/// </summary>
public interface IBattleHud
{
    static readonly IBattleHud None = new Nobody();

    /// <summary>Whether the player can move the camera, select and give orders.</summary>
    bool allowInput { get => false; set { } }

    /// <summary>
    /// The handler for pointer events on crew members. Rooms have their own. Both are set when crew and rooms are made.
    /// </summary>
    Action<SceneObject, PointerKind, PointerEvent>? CrewMouseEvent => null;
    RoomManager.RoomButtonClickDelegate? RoomMouseEvent => null;

    SceneObject? selectedCrew => null;
    Template? textPrefab => null;

    /// <summary>The parent of floating texts.</summary>
    SceneObject? selectionLayer => null;

    void UpdateBattleUI(int timeLimit, int frame) { }

    /// <summary>Shows a new value of hull, shield, power or evasion.</summary>
    void UpdateStatusUI(ShipBattleEntity ship) { }
    void UpdatePlayerStatusUI() { }
    void UpdateEnemyStatusUI() { }
    void SetBattleButtonsState(bool on) { }
    void ToggleBattleControls(bool on) { }
    void ClearInputUI() { }
    void CancelCrewTarget() { }
    void ShowHazardEffect(float seconds) { }

    /// <summary>
    /// Offers the best revive item, and answers with <see cref="BattleEnding.ReviveConfirm"/>.
    /// </summary>
    void AskToUseRevive(ShipBattleEntity ship) => ship.Frames.Ending.ReviveConfirm(yes: false, ship, item: null);

    private sealed class Nobody : IBattleHud;
}
