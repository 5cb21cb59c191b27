using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member, large, between the six things that it can wear.</summary>
public sealed class CrewStage : Component
{
    /// <summary>The order of the slots.</summary>
    public static readonly IReadOnlyList<ItemSubType> Kinds =
        [
            ItemSubType.EquipmentHead, ItemSubType.EquipmentBody, ItemSubType.EquipmentLeg,
            ItemSubType.EquipmentAccessory, ItemSubType.EquipmentWeapon, ItemSubType.EquipmentPet
        ];

    private static readonly Color Empty = Color.Of(71, 93, 117), Shadow = new(0.3f, 0.4f, 0.65f, 0.5f);

    /// <summary>The tube of an egg is higher than its crew member, so it is shown smaller than aboard.</summary>
    private static readonly Vector3 TubeScale = new(0.375f, 0.375f, 1);

    public Image banner = null!;
    public SceneObject place = null!;
    public Slot[] slots = [];

    /// <summary>
    /// Called with the index of a tapped slot, which is also the index of its kind in <see cref="Kinds"/>.
    /// </summary>
    [NotCopied] public Action<int>? Chosen { get; set; }

    /// <summary>Whether the banner of the crew member's collection hangs behind the figure.</summary>
    public bool showsBanner = true;

    public CharacterUIEntity Figure { get; private set; } = null!;

    /// <summary>Whether the figure holds its weapon, if it has one. Ends when another figure appears.</summary>
    public bool HoldsWeapon { get; set; }

    public void Show(QVCharacter crew)
    {
        place.DestroyChildren();
        HoldsWeapon = false;
        Figure = CharacterManager.Instance.CreateFigure(place, crew);
        Figure.StandStill();
        Figure.mergeImage.OrNull()?.LocalScale = TubeScale;
        banner.ShowIfAny(showsBanner ? crew.CharacterDesign?.CollectionDesign?.BannerSprite : null);
        UpdateCrewEquipSlots(crew);
    }

    /// <summary>A slot that is empty shows a shadow; gear that this kind of crew can't wear has no slot.</summary>
    public void UpdateCrewEquipSlots(QVCharacter crew)
    {
        for (var i = 0; i < slots.Length; i++)
        {
            var kind = Kinds[i];
            slots[i].Object.Active = (crew.CharacterDesign?.EquipmentMask & (int)kind) > 0;
            var worn = crew.GetFirstEquippedItemOfItemSubType(kind)?.ItemDesign;
            slots[i].Show((worn ?? SampleOf(kind))?.ImageSprite, worn?.Rarity.RarityColor() ?? Empty);
            slots[i].picture.Color = worn == null ? Shadow : Color.White;
        }
        Figure.ShowGears();
        if (HoldsWeapon && crew.GetFirstEquippedItemOfItemSubType(ItemSubType.EquipmentWeapon) != null)
            Figure.WieldWeapon(resetAction: false);
    }

    private void ChooseSlot(int index) => Chosen?.Invoke(index);

    public static ItemDesign? SampleOf(ItemSubType kind) =>
        DesignTables.ItemDesigns.All.FirstOrDefault(design => design.ItemSubType == kind);
}
