/*
 * Lists the sets made by players, with a choice of type, sort order, direction and search text.
 * InitializeSkins gathers the skins once, and UpdateSkinsDisplay builds the cards anew from that
 * list and the state of the controls, so each change ends in a call to it. Typing goes through a
 * delayed task instead of redrawing at every key. The positions in the two drop-downs are
 * positions in Sorts and Types.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What players have made for others, sorted and searched.</summary>
public sealed class UGCShopMenuPanel : MenuPanel
{
    /// <summary>
    /// Seconds without typing before the list is searched.
    /// </summary>
    private const double SearchDelay = 1.5;

    /// <summary>Each sort order has its own initial direction.</summary>
    private static readonly (string Name, bool IsDescending, Func<Skin, string> Key)[] Sorts =
    [
        ("Newest", IsDescending: true, CreatedAt),
        ("Name", IsDescending: false, static skin => skin.SkinSet!.SkinSetName ?? ""),
        ("Popularity", IsDescending: true,
            static skin => skin.SkinSet!.PurchaseCount.ToString("D9", CultureInfo.InvariantCulture)),
        ("Creator", IsDescending: false, static skin => skin.SkinSet!.SkinSetMetadata!.CreatorUserName ?? ""),
        ("Owned", IsDescending: true, static skin => IsOwned(skin) ? "1" : "0"),
    ];

    /// <summary>
    /// The drop-down is filled from this table and its value is used as an index into it, so name
    /// and test stay together when a row is added or moved.
    /// </summary>
    private static readonly (string Name, Predicate<Skin> Holds)[] Types =
    [
        ("All", static _ => true),
        ("Weapons", static skin => skin.RoomDesign?.CategoryType is CategoryType.Weapon or CategoryType.Superweapon),
        ("Defense", static skin => skin.RoomDesign?.CategoryType == CategoryType.Defence),
        ("Support", static skin => skin.RoomDesign?.CategoryType == CategoryType.Support),
        ("Resources", static skin => skin.RoomDesign?.CategoryType == CategoryType.Resources),
        ("Stickers", static skin => skin.SkinType == SkinType.Sticker),
    ];

    public DropDown sortFilterButton = null!, typeFilterButton = null!;
    public Image orderToggleButtonIcon = null!;
    public InputField searchTextField = null!;
    public Button searchButton = null!;
    public Label searchButtonText = null!;
    public SceneObject skinListContainer = null!, nothingFound = null!, searchingText = null!;
    public Template skinCell = null!;

    /// <summary>
    /// Holds what may be shown at all; type and search narrow a copy, so clearing them needs no new
    /// lookup.
    /// </summary>
    private List<Skin> allUGCSkins = [];
    /// <summary>
    /// Starts out as the direction of "Newest", the first row of Sorts.
    /// </summary>
    private bool isDescendingOrder = true;
    private GameTask? search;

    public override void ShowMenu()
    {
        base.ShowMenu();
        // The options must be there before InitializeSkins, because UpdateSkinsDisplay can run at
        // once and looks up the chosen ones by position.
        sortFilterButton.Options = [.. Sorts.Select(static sort => sort.Name.Translate())];
        typeFilterButton.Options = [.. Types.Select(static type => type.Name.Translate())];
        InitializeSkins();
        // The list doesn't wait for the sales; it is drawn a second time when they arrive, since
        // "Popularity" depends on them.
        UserManager.Instance.DownloadSkinSales(() =>
        {
            if (this.IsAlive()) UpdateSkinsDisplay();
        });
    }

    /// <summary>
    /// Lists the sets that players have made, except for rooms whose requirements the player doesn't meet. Rooms that a
    /// larger ship could have are listed, too.
    /// </summary>
    public void InitializeSkins()
    {
        // The pattern fails if the set or its metadata is null, or if the creator is 0. That is
        // why later code can use both without checking.
        allUGCSkins = UserManager.GetSkinDesigns().FindAll(static skin =>
            skin is { CanBePurchased: true, SkinSet.SkinSetMetadata.CreatorUserId: not 0 } && IsShown(skin));
        // A set, as several skins may need the same file and it should be fetched only once.
        var files = new HashSet<int>();
        foreach (var skin in allUGCSkins) AssetDownloadHelper.ExtractFileIds(files, skin);
        // With nothing to download the list is drawn right away; otherwise it is drawn when the
        // download ends, if the menu is still open.
        if (files.Count == 0) UpdateSkinsDisplay();
        else AlertController.StartAssetDownload(files, endAction: _ =>
        {
            if (this.IsAlive()) UpdateSkinsDisplay();
        });
    }

    public void UpdateSkinsDisplay()
    {
        skinListContainer.DestroyChildren();
        searchingText.Active = false;
        sortFilterButton.Label.Text = "Sort".Translate().WithValue(sortFilterButton.Options[sortFilterButton.Value]);
        typeFilterButton.Label.Text = "Type".Translate().WithValue(typeFilterButton.Options[typeFilterButton.Value]);
        var type = Types[typeFilterButton.Value];
        var text = searchTextField.Text.Trim();
        // Type and text must both hold, while the text may be in the set's name or its creator's.
        // Spaces around it are trimmed, so a search for blanks alone lists everything.
        var shown = allUGCSkins.FindAll(skin => type.Holds(skin) && (text.Length == 0
            || HasText(skin.SkinSet!.SkinSetName) || HasText(skin.SkinSet.SkinSetMetadata!.CreatorUserName)));
        // Keys are compared as text, so numbers need a fixed width: 12 and 105 purchases become
        // "000000012" and "000000105". Without the zeros, "12" would rank above "105".
        var key = Sorts[sortFilterButton.Value].Key;
        var sorted = isDescendingOrder
            ? shown.OrderByDescending(key, StringComparer.OrdinalIgnoreCase)
            : shown.OrderBy(key, StringComparer.OrdinalIgnoreCase);
        // A set with several matching skins gets one card, for the skin that comes first in the
        // order. Removing duplicates after the filter keeps a set listed if any of its skins fits
        // the type.
        foreach (var skin in sorted.DistinctBy(static skin => skin.SkinSetId))
            skinCell.Make<ShopUGCSelection>(skinListContainer).SetSkin(skin);
        // A negative height turns the arrow upside down for descending order.
        orderToggleButtonIcon.Object.LocalScale = new(1, isDescendingOrder ? -1 : 1, 1);
        nothingFound.Active = shown.Count == 0;

        // A missing name never matches, and case makes no difference.
        bool HasText(string? words) => words?.Contains(text, StringComparison.OrdinalIgnoreCase) == true;
    }

    /// <summary>A new sort order or type restores the order's own direction.</summary>
    private void FilterChosen()
    {
        // Going from "Newest" to "Name", for example, turns the list from descending to ascending,
        // even if the player had toggled it before.
        isDescendingOrder = Sorts[sortFilterButton.Value].IsDescending;
        Choose();
    }

    private void ToggleSortOrder()
    {
        // Holds until another sort order or type is chosen.
        isDescendingOrder = !isDescendingOrder;
        Choose();
    }

    private void Choose()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        UpdateSkinsDisplay();
    }

    /// <summary>Opens the search field, or closes it and lists everything again.</summary>
    private void SearchButtonClicked()
    {
        var opens = !searchTextField.Object.Active;
        searchTextField.Object.Active = opens;
        searchButtonText.Text = (opens ? "Cancel" : "Search").Translate();
        searchButton.Dress(opens ? "button.green" : "button.quiet");
        // The text is emptied both on opening and on closing, so the redraw below lists everything
        // again.
        searchTextField.SetSilently("");
        // A search still waiting would otherwise draw the list a second time after this one.
        search?.Stop();
        Choose();
        if (opens) searchTextField.Focus();
    }

    /// <summary>
    /// Empties the list at once and starts the wait over with each change: keys at 0 and 1 seconds
    /// lead to one search at 2.5 seconds. The "nothing found" note is hidden, as nothing has been
    /// searched yet.
    /// </summary>
    private void SearchInput()
    {
        skinListContainer.DestroyChildren();
        searchingText.Active = true;
        nothingFound.Active = false;
        search?.Stop();
        search = Run(Search());
    }

    private IEnumerator<Wait> Search()
    {
        yield return Wait.Seconds(SearchDelay);
        // Reads the field only now, so it finds the latest text, and hides the searching note.
        UpdateSkinsDisplay();
    }

    private void HelpButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var about = "This menu lists all available User Generated Content that can be purchased. User Generated Content are approved skins that have been created by members of the Quorvane community. A portion of the Vorazir spent on purchasing these skins will go to the creator of the skin assets.";
        AlertController.ShowAlert(new AlertContent
        {
            Title = "UGC".Translate(), Message =
                $"{about.Translate()}\n\n{"Want to contribute as a UGC Creator? Tap the link below:".Translate()}",
            LinkText = "UGC Webpage".Translate(), Link = SharedManager.PageOf("/skins/guide"),
        });
    }

    /// <summary>
    /// Room skins count only with an interior sprite. One with no room purchase to check passes;
    /// otherwise the requirements must be met. Other kinds of skin are left out.
    /// </summary>
    private static bool IsShown(Skin skin) => skin.SkinType switch
    {
        SkinType.Sticker => true,
        SkinType.RoomSkin => skin.SpriteType == (int)SpriteType.Interior
            && skin.RoomDesignPurchase is null or { RequirementsMet: true },
        _ => false,
    };

    /// <summary>
    /// The "s" format runs from year to seconds in fixed widths, so the order of the texts is the
    /// order in time.
    /// </summary>
    private static string CreatedAt(Skin skin) =>
        skin.SkinSet!.SkinSetMetadata!.CreationDate.ToString("s", CultureInfo.InvariantCulture);

    /// <summary>
    /// Stickers are counted among the ship's items, because they are goods that can run out, while
    /// other skins are unlocked once.
    /// </summary>
    private static bool IsOwned(Skin skin) =>
        skin.SkinType == SkinType.Sticker ? ShopUGCSelection.OwnedStickers(skin) > 0 : SkinOffer.IsUnlocked(skin);
}
