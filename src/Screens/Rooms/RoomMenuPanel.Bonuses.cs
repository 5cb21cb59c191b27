/*
 * Fills the part of the room menu that tells what armour, crew and neighbouring boosters add to
 * the selected room. ShowBonuses runs from ShowMenu once a room is known, passes the crew and
 * booster percentages to Show, and leaves armour and fire resistance to ShowDefense. The info
 * handlers open a text through Explain, which the priority part of the class uses too.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What armour, crew and neighbours add.</summary>
public sealed partial class RoomMenuPanel
{
    public Label roomMenuSelectedRoomArmorBonusText = null!;
    public SceneObject roomMenuSelectedRoomCrewSupportBonusPanel = null!;
    public Label roomMenuSelectedRoomCrewSupportBonusText = null!;
    public SceneObject roomMenuSelectedRoomBoosterBonusPanel = null!;
    public Label roomMenuSelectedRoomBoosterBonusText = null!;

    public void CrewSupportBonusInfoClicked() => Explain("Crew Support Bonus",
        "Crews inside the room will provide a reload speed bonus to the room in battle, based on the crew's stat value that matches the room's Support Stat.");

    public void BoosterBonusInfoClicked() =>
        Explain("Booster Bonus", "Adjacent Booster type rooms will boost the reload speed of this room in battle.");

    private static void Explain(string title, string message)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowAlert(title.Translate(), message.Translate());
    }

    private void ShowBonuses(QVRoom room, RoomDesign design)
    {
        var entity = selectedRoomEntity!;
        ShowDefense(entity, room, design);
        Show(roomMenuSelectedRoomCrewSupportBonusPanel, roomMenuSelectedRoomCrewSupportBonusText, "Crew Support Bonus",
            entity.CharacterBonus);
        var canReload = design.MaxSystemPower >= 1 && design.RoomType != RoomType.Reactor;
        // Has to come before ReloadModifier is read below, so that the percentage rests on a fresh
        // calculation.
        if (canReload) entity.CalculateReloadModifier();
        // A modifier of 1 means no boost, and 1.25 gives (1.25 - 1) * 100 = 25%. A room that can't
        // reload passes 0, which hides the panel.
        Show(roomMenuSelectedRoomBoosterBonusPanel, roomMenuSelectedRoomBoosterBonusText, "Booster Bonus",
            canReload ? (room.ReloadModifier - 1) * 100 : 0);
    }

    private void ShowDefense(RoomEntity entity, QVRoom room, RoomDesign design)
    {
        var (armor, resistance) = (0, 0);
        entity.CountTotalArmorBuff(ref armor, ref resistance);
        // Each value is cut to a whole number before it is added, so two sprinklers of 7.5 give
        // 14.
        resistance += entity.modules.Where(static module =>
            module.Item is { ItemDesign: { IsDestroyed: false, ModuleType: ModuleType.WaterSprinkler } })
            .Sum(static module => (int)module.Item.ItemDesign!.EnhancementValue);
        // Armour 20 and a room bonus of 5 give 1 - 100 / 125, a reduction of 20%. Each further
        // point adds less, and a sum of 0 gives 0, which hides the text.
        var reduction = (1 - 100.0 / (100 + armor + room.TotalDefenceBonus)) * 100;
        // Corridors, lifts and walls have a single row. Nothing is said about their defence.
        var hasBonus = design.Rows >= 2 && reduction > 0;
        roomMenuSelectedRoomArmorBonusText.Object.Active = hasBonus;
        roomMenuSelectedRoomArmorBonusText.Text = !hasBonus ? ""
            : "Total Defense".Translate().WithValue("yellow", string.Create(LocalizationStringExtension.NumberCulture,
                $"{room.TotalDefenceBonus} + <color=lime>{armor}</color> (<color=orange>{reduction:0.##}</color>%)\n"))
            + "Total Fire Resistance".Translate().WithValue("yellow", $"<color=lime>{resistance}%</color> ");
    }

    private static void Show(SceneObject panel, Label label, string title, double bonus)
    {
        // Zero or less hides the whole panel, though the label is still written.
        panel.Active = bonus > 0;
        label.Text = title.Translate().WithValue("yellow",
            string.Create(LocalizationStringExtension.NumberCulture, $"{bonus:0.#}%"));
    }
}
