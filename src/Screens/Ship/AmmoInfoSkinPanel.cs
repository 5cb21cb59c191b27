using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The skins that ammunition can wear, as a part of other panels.</summary>
public sealed partial class AmmoInfoSkinPanel : Component
{
    public SkinChooser chooser = null!;

    /// <summary>Set before the panel is shown.</summary>
    [PerSession] public static partial QVItem? selectedItem { get; set; }

    /// <summary>Runs once a skin was put on.</summary>
    [PerSession] public static partial Action? selectAction { get; set; }

    /// <param name="skinsButton">Shown only when there is something to choose.</param>
    public void InitializeSkinsPanel(SceneObject skinsButton)
    {
        if (selectedItem is not { ItemDesign: { } design } item) return;
        var wearer = new SkinWearer(design.ItemDesignName, design.ItemDesignDescription, item.Skin?.SkinSetId ?? 0,
            SkinOffer.For(item), skin => skin?.Sprite ?? design.ImageSprite, skin => Wear(item, design, skin))
        {
            Android = design.ItemType == ItemType.Android ? design.CharacterDesign : null,
        };
        skinsButton.Active = wearer.HasChoice;
        if (wearer.HasChoice) chooser.Show(wearer);
    }

    private void Wear(QVItem item, ItemDesign design, Skin? skin) =>
        UserManager.Instance.SetSkin(skin?.SkinType ?? SkinOffer.KindOf(design.ItemType), item.ItemId,
            skin?.SkinSetId ?? 0, skin?.SkinId ?? 0, error =>
            {
                if (error != null) AlertController.ShowRefusal(error);
                else selectAction?.Invoke();
            });
}
