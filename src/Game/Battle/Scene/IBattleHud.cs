using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What the simulation tells the head-up display, and asks of it. Without a display nothing happens.</summary>
public interface IBattleHud
{
    static readonly IBattleHud None = new Nobody();

    /// <summary>Off: no camera, no selection, no orders.</summary>
    bool allowInput { get => false; set { } }

    /// <summary>Handed to crew members and rooms when they are made.</summary>
    Action<SceneObject, PointerKind, PointerEvent>? CrewMouseEvent => null;
    RoomManager.RoomButtonClickDelegate? RoomMouseEvent => null;

    SceneObject? selectedCrew => null;
    Template? textPrefab => null;

    /// <summary>Parent of floating texts.</summary>
    SceneObject? selectionLayer => null;

    void UpdateBattleUI(int timeLimit, int frame) { }

    /// <summary>Hull, shield, power or evasion have changed.</summary>
    void UpdateStatusUI(ShipBattleEntity ship) { }
    void UpdatePlayerStatusUI() { }
    void UpdateEnemyStatusUI() { }
    void SetBattleButtonsState(bool on) { }
    void ToggleBattleControls(bool on) { }
    void ClearInputUI() { }
    void CancelCrewTarget() { }
    void ShowHazardEffect(float seconds) { }

    /// <summary>Offers the best revive item, and answers with <see cref="BattleFrameController.ReviveConfirm"/>.</summary>
    void AskToUseRevive(ShipBattleEntity ship) => ship.Frames.ReviveConfirm(false, ship, null);

    private sealed class Nobody : IBattleHud;
}
