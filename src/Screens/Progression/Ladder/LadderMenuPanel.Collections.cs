/*
 * Fills the four galleries of the collections page: crew, collections, badges and skins.
 * ShowCollections opens a gallery, downloads its pictures the first time and calls FillGallery,
 * which rebuilds the cells. Galleries gives the order that collectionButtons and collectionLists
 * must share, as one index serves all three. A download may end late, so the view is checked again
 * before anything is filled.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Everything that can be collected: in colour what the player has, as a shadow what is missing.</summary>
public sealed partial class LadderMenuPanel
{
    private const int PictureOfHiddenSkin = 20507;

    /// <summary>Units a second, with the arrow keys.</summary>
    private const float KeySpeed = 200;

    private static readonly LadderMenuTab[] Galleries =
    [
        LadderMenuTab.CrewCategory, LadderMenuTab.CollectionsCategory, LadderMenuTab.BadgesCategory,
        LadderMenuTab.SkinsCategory
    ];

    /// <summary>
    /// Galleries whose pictures were already asked for. A tab is added before its download starts
    /// and taken out again if the player leaves the download, so that the next visit asks again.
    /// </summary>
    private readonly HashSet<LadderMenuTab> fetched = [];

    public SceneObject collectiblesDefaultText = null!;
    public Button[] collectionButtons = [];
    public SceneObject[] collectionLists = [];
    public Template crewHolder = null!;
    public Template collectionCell = null!;
    public Template badgeCell = null!;
    public Template skinCell = null!;

    public void ShowCrewCategory() => SubTabClicked(LadderMenuTab.CrewCategory);
    public void ShowCollectionCategory() => SubTabClicked(LadderMenuTab.CollectionsCategory);
    public void ShowBadgesCategory() => SubTabClicked(LadderMenuTab.BadgesCategory);
    public void ShowSkinsCategory() => SubTabClicked(LadderMenuTab.SkinsCategory);

    public override void RefreshCurrentView()
    {
        // IndexOf gives -1 for a view that is no gallery, so the arrow keys do nothing there.
        var at = Array.IndexOf(Galleries, View);
        if (at < 0 || !AlertController.IsInputAvailable) return;
        // Down is 1, up is -1, and both together cancel out to 0.
        var way = (Input.Current.IsHeld(Key.DownArrow) ? 1 : 0) - (Input.Current.IsHeld(Key.UpArrow) ? 1 : 0);
        if (way == 0) return;
        var gallery = collectionLists[at].GetAbove<ScrollArea>()!;
        // Scaling by the time passed makes the speed independent of the frame rate: at 0.05
        // seconds a frame the step is 200 * 0.05 = 10 units. The clamp stops it at both ends of
        // the range.
        gallery.Offset = Vector2.Clamp(gallery.Offset + new Vector2(0, way * KeySpeed * (float)Clock.Current.RealDelta),
            Vector2.Zero, gallery.Range);
    }

    /// <summary>The player first chooses which of them to show: each has many pictures to fetch.</summary>
    private void ShowCrewCollectionsPanel() => ShowGallery(at: null);

    private void ShowGallery(int? at)
    {
        Show(Page.Collections);
        Choose(collectionButtons, at);
        // With at null, i == at is false for each i, so all the lists are hidden and the default
        // text shows instead.
        for (var i = 0; i < collectionLists.Length; i++)
            collectionLists[i].GetAbove<ScrollArea>()!.Object.Active = i == at;
        collectiblesDefaultText.Active = at == null;
    }

    private void ShowCollections(LadderMenuTab tab)
    {
        var at = Array.IndexOf(Galleries, tab);
        ShowGallery(at);
        // Add is false when the tab was fetched before, and then PicturesOf is not even run. An
        // empty set of files also goes straight to filling; otherwise the cells wait for the
        // download.
        if (!fetched.Add(tab) || PicturesOf(tab) is not { Count: > 0 } files) FillGallery(tab, collectionLists[at]);
        else AlertController.StartAssetDownload(files, endAction: _ =>
        {
            // The player may have closed the panel or changed the tab during the download. The tab
            // stays in fetched, so a later visit fills it at once.
            if (this.IsAlive() && View == tab) FillGallery(tab, collectionLists[at]);
        }, leave: () =>
        {
            fetched.Remove(tab);
            if (this.IsAlive()) ShowCrewCollectionsPanel();
        });
    }

    /// <summary>
    /// Gathers the file ids in a set, so a picture shared by several designs is asked for once.
    /// </summary>
    private static HashSet<int> PicturesOf(LadderMenuTab tab)
    {
        var files = new HashSet<int>();
        switch (tab)
        {
            case LadderMenuTab.CrewCategory:
                foreach (var crew in DesignTables.CharacterDesigns.All)
                    AssetDownloadHelper.ExtractFileIds(files, crew, characterSpritesOnly: true);
                break;
            case LadderMenuTab.CollectionsCategory:
                foreach (var design in DesignTables.CollectionDesigns.All)
                    AssetDownloadHelper.ExtractFileIds(files, design);
                break;
            case LadderMenuTab.BadgesCategory:
                foreach (var design in DesignTables.AchievementDesigns.All)
                    AssetDownloadHelper.ExtractFileIds(files, design.Sprite ?? design.RibbonSprite);
                break;
            default:
                foreach (var set in Designs.All<SkinSet>()) AssetDownloadHelper.ExtractFileIds(files, set);
                break;
        }
        return files;
    }

    private void FillGallery(LadderMenuTab tab, SceneObject list)
    {
        list.DestroyChildren();   // rewards may have been earned since
        switch (tab)
        {
            case LadderMenuTab.CrewCategory: CreateCrewCategory(list); break;
            case LadderMenuTab.CollectionsCategory:
                // Some collections hold only captains of other players, who never serve here. They would be empty.
                foreach (var design in DesignTables.CollectionDesigns.All.Where(static design =>
                    CharacterManager.ListCharacterDesignsInCollection(design.CollectionDesignId).Count > 0))
                    collectionCell.Make<CollectionCategoryListItem>(list).SetCollectionDesign(design);
                break;
            case LadderMenuTab.BadgesCategory: CreateBadgesCategory(list); break;
            default: CreateSkinsCategory(list); break;
        }
    }

    private void CreateCrewCategory(SceneObject list)
    {
        var met = UserManager.Instance.user.UnlockedCharacterDesignIds;
        // The list leaves out the first design of a crew family once the player has one of the family. Designs that the
        // player has met are shown all the same.
        var listed = CharacterManager.GetAllCharacterDesignsWithRootDesignCheck(excludeOtherCaptains: true);
        // Descending puts true before false, and the sort is stable: crew the player has met come
        // first, and each half keeps the order of the design table.
        foreach (var design in DesignTables.CharacterDesigns.All.Where(IsShown)
            .OrderByDescending(design => met.Contains(design.CharacterDesignId)))
        {
            var cell = crewHolder.Make(list);
            var figure = CharacterManager.Instance.CreateMenuUICharacter(design, cell);
            figure.LocalScale = new(2, 2, 1);
            if (met.Contains(design.CharacterDesignId))
            {
                SharedManager.SetEventTrigger(cell, PointerKind.Click,
                    _ => figure.Get<CharacterUIEntity>()!.OpenCrewStatsProfileMenu());
                // Met crew keep their colours and open their profile; the others go on to be
                // blackened and get no click trigger here.
                continue;
            }
            foreach (var image in figure.GetAll<Image>()) image.Color = Color.Black;
        }

        bool IsShown(CharacterDesign design)
        {
            if ((design.Flags & (int)CharacterDesignFlagType.IsCrew) == 0) return false;
            if (listed.Contains(design)) return true;
            // Met designs that the list leaves out come back in here, except captains, which show
            // only if listed.
            return !design.IsCaptain && met.Contains(design.CharacterDesignId);
        }
    }

    /// <summary>Hidden ones show only once they are earned.</summary>
    private void CreateBadgesCategory(SceneObject list)
    {
        // An achievement without a record gives null, and null == true is false, so it counts as
        // not collected.
        foreach (var (design, isCollected) in AchievementManager.GetLowestAchievementDesigns()
            .Select(static design => (Design: design,
                IsCollected: AchievementManager.GetAchievementWithAchievementDesignId(
                    design.AchievementDesignId)?.Collected == true))
            .Where(static step => step.IsCollected || !step.Design.IsHidden)
            .OrderByDescending(static step => step.IsCollected))
            badgeCell.Make<CollectionBadge>(list).Initialize(design, isCollected);
    }

    private void CreateSkinsCategory(SceneObject list)
    {
        var (ship, user) = (ShipManager.Instance.PlayerShip, UserManager.Instance.user);
        // Unlocked takes both: the player has the set and its requirement holds. The requirement
        // is not evaluated for sets the player lacks.
        foreach (var (set, isUnlocked) in UserManager.GetSkinSets()
            .Where(static set => set.Sprite != null && set.SpriteId != PictureOfHiddenSkin)
            .Select(set => (Set: set, IsUnlocked: user.HasUnlockedSkin(set.SkinSetId)
                && ExpressionHelper.EvaluateExpression(ship, user, set.RequirementString)))
            .Where(static entry => entry.IsUnlocked || !entry.Set.HidesWhenLocked)
            .OrderByDescending(static entry => entry.IsUnlocked))
            skinCell.Make<CollectionSkin>(list).Initialize(set, isUnlocked);
    }
}
