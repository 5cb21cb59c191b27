/*
 * Lets a player try on the skins of one SkinWearer and then wear or unlock the selected one. Show
 * stores the wearer, Fetch downloads the pictures, and Fill builds a tile for the plain look and
 * for each skin on offer. From then on a tap only changes selectedSkin, and UpdateSelectedSkin
 * redraws tiles, card, requirements and button from it. A null skin stands for the plain look
 * throughout. The button either asks SkinPurchase to unlock the set or hands the skin to the
 * wearer, depending on CanUnlock.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The looks that a thing can have: a preview, what stands in
/// the way, and one button that puts it on, unlocks or buys it.
/// </summary>
public sealed class SkinChooser : Component
{
    /// <summary>
    /// An android's place is a square of 34, scaled by 2 on a tile and by 3 on the card, which
    /// makes 68 and 102.
    /// </summary>
    private const float FigurePlace = 34, OnTile = 2, OnCard = 3;

    private const string LockWithoutWords = "";

    /// <summary>The colour of the name of the look without any skin.</summary>
    private static readonly Color Plain = Color.Of(255, 235, 4);

    public DetailCard card = null!;
    public SkinSetInfoPanel skinSetInfoPanel = null!;
    public RequirementsPanel requirements = null!;
    public SceneObject requirementsTitle = null!, skinSelectionsPanel = null!;
    public CostButton confirmSkinButton = null!;

    /// <summary>The player wants to go back.</summary>
    public Signal Closed { get; } = new();

    private readonly List<(Tile Tile, Skin? Skin)> choices = [];
    private SkinWearer? wearer;
    private Skin? selectedSkin;
    /// <summary>
    /// False from Show until Fill. It tells OnEnabled that a wearer is still waiting for its
    /// pictures.
    /// </summary>
    private bool isFilled;

    /// <summary>
    /// False for the plain look, since null doesn't match the pattern, and false again once the
    /// skin is unlocked.
    /// </summary>
    private bool CanUnlock =>
        selectedSkin is { CanBePurchased: true } skin && !SkinOffer.IsUnlocked(skin) && SkinOffer.IsAllowed(skin);

    public void Show(SkinWearer newWearer)
    {
        wearer = newWearer;
        isFilled = false;
        // If the component isn't running yet, the wearer is only remembered, and OnEnabled fetches
        // for it later.
        if (IsRunning) Fetch(newWearer);
    }

    protected override void OnEnabled()
    {
        if (wearer != null && !isFilled) Fetch(wearer);
    }

    /// <summary>Pictures of skins aren't on every device. They are fetched when a player looks at them.</summary>
    private void Fetch(SkinWearer asked)
    {
        // A set, so that a file shared by several skins is asked for once.
        var files = new HashSet<int>();
        foreach (var skin in asked.Offered) AssetDownloadHelper.ExtractFileIds(files, skin);
        AlertController.StartAssetDownload(files, endAction: _ =>
        {
            // The download can end after the chooser is gone or has been given another wearer. Its
            // result is then dropped, or it would fill the tiles with the wrong skins.
            if (this.IsAlive() && wearer == asked) Fill(asked);
        });
    }

    private void Fill(SkinWearer shown)
    {
        isFilled = true;
        // If no skin on offer has the worn set's id, this is null and the plain look starts out
        // selected.
        selectedSkin = shown.Offered.FirstOrDefault(skin => skin.SkinSetId == shown.WornSetId);
        skinSelectionsPanel.DestroyChildren();
        choices.Clear();
        // Tick and lock are above a room, its name below.
        if (shown.Room is { IsSingleGrid: false } room)
            skinSelectionsPanel.Get<Tiles>()!.CellSize = RoomFrame.SizeOf(room) + new Vector2(10, 22);
        foreach (var skin in shown.Offered.Prepend(null))
        {
            var tile = Templates.Current.Get("Widgets/Tile").Make<Tile>(skinSelectionsPanel);
            tile.Show(shown.Picture(skin), skin?.SkinName ?? "Default".Translate());
            Dress(tile.picture, skin, isLarge: false);
            tile.Get<Button>()!.Clicked.Add(this, () => SkinSelected(skin));
            choices.Add((tile, skin));
        }
        UpdateSelectedSkin();
        // The tiles are already usable while the sales are fetched. ShowSet as the callback
        // redraws only the set's panel, for whatever skin is selected by then.
        if (shown.Offered.Any(static skin => skin.SkinSet?.IsUGCSkinSet() == true))
            UserManager.Instance.DownloadSkinSales(ShowSet);
    }

    private void Close() => Closed.Raise();

    private void SkinSelected(Skin? skin)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        selectedSkin = skin;
        UpdateSelectedSkin();
    }

    private void UpdateSelectedSkin()
    {
        // This also serves as the callback of a purchase, which can finish after the chooser was
        // destroyed.
        if (IsDestroyed || wearer == null) return;
        foreach (var (tile, skin) in choices)
        {
            tile.IsChosen = skin == selectedSkin;
            // The frame follows the tap, the tick what is worn. No skin counts as set 0, so a
            // WornSetId of 0 ticks the plain look. Wearing something doesn't change WornSetId in
            // this record: the tick moves when Show gets a new wearer.
            tile.tick.Active = (skin?.SkinSetId ?? 0) == wearer.WornSetId;
            tile.ShowLock(SkinOffer.IsUnlocked(skin) ? null : LockWithoutWords);
            if (skin == null) tile.nameText.Color = Plain;
        }
        var isWideRoom = wearer.Room is { IsSingleGrid: false };
        card.Show(wearer.Picture(selectedSkin), selectedSkin?.SkinName ?? wearer.Name,
            Credit(selectedSkin) + (selectedSkin?.SkinDescription ?? wearer.Description),
            doubles: !isWideRoom);
        Dress(card.picture, selectedSkin, isLarge: true);
        card.time.Object.Active = wearer.Seconds >= 1;
        card.time.Show(TimeSpan.FromSeconds(wearer.Seconds));
        ShowSet();
        var conditions = selectedSkin?.CombinedRequirementSets ?? [];
        requirementsTitle.Active = conditions.Count > 0;
        requirements.InitializeRequirementsDisplay(conditions);
        ShowButton();
    }

    private void ShowSet()
    {
        if (IsDestroyed) return;
        skinSetInfoPanel.Object.Active = selectedSkin?.SkinSet != null;
        if (selectedSkin?.SkinSet is { } set) skinSetInfoPanel.InitializeSkinSetInfo(set);
    }

    /// <summary>A room is shown with everything that it has aboard, an android as it fights.</summary>
    private void Dress(Image picture, Skin? skin, bool isLarge)
    {
        if (wearer?.Room is { } room) RoomPicture.ShowWhole(picture, room, skin, moves: isLarge);
        if (wearer?.Android is not { } android) return;
        var place = picture.Object;
        // The card's picture is dressed again at each selection. Without this, the figures would
        // pile up on it.
        place.DestroyChildren();
        // Hides the flat picture, so that only the figure is seen in its place.
        picture.Enabled = false;
        place.Size = new(FigurePlace);
        place.AnchoredPosition = default;
        var scale = isLarge ? OnCard : OnTile;
        place.LocalScale = new(scale, scale, 1);
        CharacterManager.Instance.CreateMenuUICharacter(android, place, skin).AnchoredPosition = default;
    }

    /// <summary>Players' own sets name their maker.</summary>
    private static string Credit(Skin? skin) =>
        skin?.SkinSet?.SkinSetMetadata?.CreatorUserName is { } maker && !string.IsNullOrWhiteSpace(maker)
            ? "By: {0}".Filled(Markup.Plain(maker)) + "\n"
            : "";

    private void ShowButton()
    {
        var isUnlocked = SkinOffer.IsUnlocked(selectedSkin);
        var isWorn = (selectedSkin?.SkinSetId ?? 0) == wearer?.WornSetId;
        var isAllowed = selectedSkin == null || SkinOffer.IsAllowed(selectedSkin);
        // Hidden only when the selected look is both worn and unlocked, as there is nothing left
        // to do then.
        confirmSkinButton.Object.Active = !isWorn || !isUnlocked;
        // Has to be set before ButtonText is called, which reads Interactable to choose between
        // "Activate Skin" and "Requirements Not Met".
        confirmSkinButton.Interactable = isUnlocked ? isAllowed : CanUnlock;
        if (CanUnlock && selectedSkin!.SkinSet!.Cost is { Count: > 0 } cost) confirmSkinButton.ShowCost(cost);
        else confirmSkinButton.ShowText(ButtonText().Translate().Capitals());
    }

    private string ButtonText()
    {
        // Reached only when the set has no cost to show: "Unlock" if the skin has requirements
        // written down, "Free" if it has none.
        if (CanUnlock) return selectedSkin!.RequirementString is { Length: > 0 } ? "Unlock" : "Free";
        if (!SkinOffer.IsUnlocked(selectedSkin)) return "Skin Set Not Unlocked";
        return confirmSkinButton.Interactable ? "Activate Skin" : "Requirements Not Met";
    }

    private void ConfirmSkinSelection()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (!CanUnlock)
        {
            // Turned off before the change is sent, so that a second tap doesn't send it again.
            confirmSkinButton.Interactable = false;
            wearer?.Wear(selectedSkin);
            return;
        }
        // The button is off while the purchase is busy. Afterwards UpdateSelectedSkin redraws it,
        // and once the set is unlocked it offers to put the skin on, which takes another tap.
        SkinPurchase.Ask(this, selectedSkin!, isBusy => confirmSkinButton.Interactable = !isBusy, UpdateSelectedSkin,
            "Are you sure you want to purchase this Skin Set?".Translate());
    }
}
