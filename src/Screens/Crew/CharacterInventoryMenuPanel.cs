using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Only the gear of one crew member, with its numbers beside it.</summary>
public sealed partial class CharacterInventoryMenuPanel : MenuPanel
{
    public CrewStage stage = null!;
    public CrewHead head = null!;
    public CrewGearPage gear = null!;

    [PerSession] public static partial SceneObject? selectedCrew { get; set; }

    public static void Open(SceneObject? crew)
    {
        // Whoever was borrowed may have gone home meanwhile.
        if (!crew.IsAlive()) return;
        selectedCrew = crew;
        MenuPanelController.OpenMenuPanel(nameof(CharacterInventoryMenuPanel), GameController.CurrentSceneController?.GetMenuPanel());
    }

    public override void ShowMenu()
    {
        if (selectedCrew.OrNone()?.Get<CharacterEntity>() is { } crew)
        {
            stage.Show(crew.Character);
            head.Show(crew.Character);
            gear.Begin(crew, stage, () =>
            {
                head.Show(crew.Character);
                stage.ShowSlots(crew.Character);
            });
        }
        base.ShowMenu();
    }

    private void ChooseSlot(int index) => gear.ChooseKind(index);
    private void RemoveAll() => gear.UnequipAllItems();
}
