/*
 * Presents a collection of crew: its name, perk and banner, and a figure for each member, coloured
 * by how well the player knows it. Open sets the design and calls UpdateUI, which writes the texts
 * at once and creates pictures and figures only after their files have been fetched. The lists of
 * all members, those aboard and those met are worked out there and handed on to CreateCharacters.
 * The bonus is kept in a field, because the perk's description needs it when the player asks for
 * it later.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>All members of a collection: aboard, met, or not seen yet; and what they can do together.</summary>
public sealed class CollectionDetailPanel : MenuPanel
{
    private const float TintOpacity = 0.14f;
    private static readonly Color Met = new(0.5f, 0.5f, 0.5f);

    private readonly CollectionBonus collectionBonus = new();

    public Image collectionIcon = null!;
    public Image collectionAbilityIcon = null!;
    public Label collectionNameText = null!;
    public Label collectionAbilityText = null!;
    public Label collectionDetailText = null!;
    public Image bannerImage = null!;

    /// <summary>
    /// The part of the background in the collection's colour. Behind the whole panel it would drown the figures.
    /// </summary>
    public Image tint = null!;
    public SceneObject characterContainer = null!;
    public Template member = null!;

    /// <summary>The panel's opener sets it.</summary>
    [NotCopied] public CollectionDesign collectionDesign { get; set; } = null!;

    public static void Open(CollectionDesign design, bool includeUnlockedCount) =>
        MenuPanelController.Open<CollectionDetailPanel>(panel =>
        {
            // The design must be set first, as UpdateUI reads it from its first line on.
            panel.collectionDesign = design;
            panel.UpdateUI(includeUnlockedCount);
        }, "CollectionDetailMenuPanel");

    /// <param name="includeUnlockedCount">Counts all members that were ever met instead of those aboard.</param>
    public void UpdateUI(bool includeUnlockedCount)
    {
        // This may be null, in which case nobody counts as aboard, the bonus is asked for its
        // minimum and the perk gets no hint.
        var found = CollectionManager.Instance.GetCharacterCollection(collectionDesign.CollectionDesignId, "MainScene");
        var all = CharacterManager.ListCharacterDesignsInCollection(collectionDesign.CollectionDesignId);
        var aboard = found?.collectionCharactersDesigns ?? [];
        var met = all.FindAll(static design =>
            UserManager.Instance.user.UnlockedCharacterDesignIds.Contains(design.CharacterDesignId));
        collectionBonus.InitializeCollection(collectionDesign, aboard.Count, forceMin: found == null);
        tint.Color = collectionDesign.Color.WithAlpha(TintOpacity);
        // With 3 aboard and 7 met out of 10, this ends in (7/10) or (3/10), depending on the
        // parameter.
        collectionNameText.Text = string.Create(CultureInfo.InvariantCulture,
            $"{collectionDesign.CollectionName} ({(includeUnlockedCount ? met.Count : aboard.Count)}/{all.Count})");
        collectionAbilityText.Text = $"<color=lime>{collectionDesign.GetPassiveAbilityName()}</color>"
            + (found == null ? "" : $" (<color=yellow>{Hint(aboard.Count, all.Count)}</color>)");
        collectionDetailText.Text = collectionDesign.CollectionDescription;
        collectionAbilityIcon.SetImageSprite(collectionDesign.AbilityIconSprite);

        var files = new HashSet<int>();
        // Each member needs its sprites for the standing figure only, so those of actions are not
        // fetched.
        foreach (var design in all)
            AssetDownloadHelper.ExtractFileIds(files, design, characterSpritesOnly: true, includeActionSprites: false);
        AssetDownloadHelper.ExtractFileIds(files, collectionDesign);
        // The result is ignored, so the figures are created even if the download failed. Only a
        // panel closed in the meantime stops here.
        AlertController.StartAssetDownload(files, endAction: _ =>
        {
            if (IsDestroyed) return;
            collectionIcon.SetImageSprite(collectionDesign.IconSprite);
            bannerImage.SetImageSprite(collectionDesign.BannerSprite);
            CreateCharacters(all, aboard, met);
        });
    }

    private void ShowAbilityInfo() =>
        AlertController.ShowAlert(collectionDesign.GetPassiveAbilityName(),
            collectionDesign.GetPassiveAbilityDescription(collectionBonus), sprite: collectionDesign.AbilityIconSprite);

    /// <summary>
    /// Only members aboard improve the perk. A collection may have fewer of them than its perk counts, since captains
    /// of other players never serve here.
    /// </summary>
    private string Hint(int aboard, int all)
    {
        // With a minimum of 3 and 2 aboard, the hint asks for 1 more.
        if (aboard < collectionDesign.MinCombo)
            return "+{0} crew to unlock".Filled(collectionDesign.MinCombo - aboard);
        // The smaller of the two limits counts. If the perk grows up to 10 but the collection has
        // 8 members, having 8 aboard is already the maximum.
        var canImprove = aboard < Math.Min(collectionDesign.MaxCombo, all);
        return (canImprove ? "+1 crew to improve" : "Maximum improvement reached").Translate();
    }

    private void CreateCharacters(List<CharacterDesign> all, List<CharacterDesign> aboard, List<CharacterDesign> met)
    {
        // UpdateUI can run again on the same panel, so the earlier cells go first. Designs without
        // the crew flag get no cell. The sort is stable and has only two groups, so members aboard
        // and members met stay mixed in their given order.
        characterContainer.DestroyChildren();
        // Crew members that the player has never met come last, as shadows.
        foreach (var design in all.Where(static design => (design.Flags & (int)CharacterDesignFlagType.IsCrew) != 0)
            .OrderBy(design => !aboard.Contains(design) && !met.Contains(design)))
        {
            var cell = member.Make(characterContainer);
            cell.Name = design.CharacterDesignName + "Container";
            // This record exists only to draw the figure, and carries no more than the design and
            // its name.
            var record = new QVMainCharacter
            {
                CharacterDesignId = design.CharacterDesignId, CharacterName = design.CharacterDesignName
            };
            var figure = CharacterManager.Instance.CreateFigure(cell.Find("place")!, record, showsStats: true);
            figure.StandStill();
            // Three cases result: white, which leaves the parts their own colours, for those
            // aboard, grey for those met but not aboard, and black for the rest.
            var ashore = met.Contains(design) ? Met : Color.Black;
            figure.SetPartsColor(aboard.Contains(design) ? Color.White : ashore, includeSubPart: false,
                includeAccessory: false);
            cell.Find("name")!.Get<Label>()!.Text = design.CharacterDesignName;
            cell.Get<Button>()!.Clicked.Add(this, figure.OpenCrewStatsProfileMenu);
        }
    }
}
