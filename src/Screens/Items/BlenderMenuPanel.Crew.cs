/*
 * Handles the crew side of the blender: which members can be blended, which one is chosen, and the
 * request that turns that one into DNA. InitializeAvailableCrews collects the candidates,
 * UpdateCurrentRarityCrews narrows them to one rarity, and UpdateCrewSelectionPanel draws the
 * member at the selected index; they have to run in that order. BlendCrew asks the player,
 * BlendCrewConfirmed sends the request, and BlendCrewComplete runs the same chain again with the
 * new inventory. The chosen member also determines the points and the next unlocked items in the
 * other halves of the class, so a change of choice redraws all lists.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The choice of the crew member that goes into the blender.</summary>
public sealed partial class BlenderMenuPanel
{
    /// <summary>
    /// Caps the countdowns for blending and for making items. They subtract 1 and 2 from the
    /// rarity's number, so a rarity numbered 4 waits 3 for a crew member but 2 for an item.
    /// </summary>
    private const int MaxPause = 3;

    /// <summary>
    /// The second list is the part of the first that has the current rarity. It is a separate list,
    /// so it must be rebuilt whenever the first or the rarity changes.
    /// </summary>
    private List<QVCharacter> availableCrews = [], currentRarityCrews = [];
    /// <summary>
    /// Counts within currentRarityCrews, not availableCrews.
    /// </summary>
    private int selectedCrewIndex;
    /// <summary>
    /// The drawn figure of the chosen member. The reference can outlive its object, so it is
    /// checked with OrNull or IsAlive before use.
    /// </summary>
    private CharacterUIEntity? selectedDuplicateCrew;

    public Button selectedCrewPreviousButton = null!, selectedCrewNextButton = null!, blendButton = null!;
    public SceneObject selectedCrewFrame = null!, crewLockPanel = null!, nobodyText = null!;
    public Label rarityFilterButtonText = null!, pointsContributionText = null!, selectedCrewNameText = null!,
        selectedCrewLevelText = null!, selectedCrewCollectionText = null!;

    /// <summary>After the highest comes the lowest again.</summary>
    [NotCopied]
    public Rarity CurrentCrewRarity
    {
        get;
        // Stepping past Legendary leaves the range and is stored as Common, so
        // ChangeRaritySelection can use a plain ++.
        set => field = value is >= Rarity.Common and <= Rarity.Legendary ? value : Rarity.Common;
    }

    /// <summary>
    /// Null when the index is outside the list, as it is when nobody has the current rarity.
    /// </summary>
    private QVCharacter? Chosen => currentRarityCrews.ElementAtOrDefault(selectedCrewIndex);

    public void InitializeAvailableCrews(bool resetRarity)
    {
        availableCrews = [.. ShipManager.Instance.PlayerShip?.CharactersInInventory.Where(static member =>
                member.CanBeBlended)
            ?? []];
        // The empty list is handled first because Min throws on it. A reset starts at the lowest
        // rarity that somebody has; otherwise the browsed rarity stays, even if nobody is left in
        // it.
        if (availableCrews.Count == 0) CurrentCrewRarity = Rarity.Common;
        else if (resetRarity) CurrentCrewRarity = availableCrews.Min(RarityOf);
    }

    /// <summary>
    /// The index may be too high for the new list; UpdateCrewSelectionPanel brings it into range.
    /// </summary>
    public void UpdateCurrentRarityCrews(int index)
    {
        rarityFilterButtonText.Text = ItemManager.RarityEnumString(CurrentCrewRarity, userReadable: true).Capitals();
        currentRarityCrews = availableCrews.FindAll(member => RarityOf(member) == CurrentCrewRarity);
        selectedCrewIndex = index;
        UpdateLists();
    }

    public void ChangeRaritySelection()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        CurrentCrewRarity++;
        UpdateCurrentRarityCrews(index: 0);
    }

    public void ChangeCrewSelection(int step)
    {
        if (currentRarityCrews.Count == 0) return;
        // Adding the count keeps a step back from going negative: with 5 members, index 0 and step
        // -1, (0 - 1 + 5) % 5 gives 4. An empty list has already returned, since % 0 would throw.
        selectedCrewIndex = (selectedCrewIndex + step + currentRarityCrews.Count) % currentRarityCrews.Count;
        UpdateLists();
    }

    public void UpdateCrewSelectionPanel()
    {
        // Comes before Chosen and Sacrifice are read, as both depend on the index. The inner Max
        // keeps the upper bound at 0 for an empty list; Math.Clamp throws if it is below the lower
        // one.
        selectedCrewIndex = Math.Clamp(selectedCrewIndex, 0, Math.Max(0, currentRarityCrews.Count - 1));
        var (member, room) = (Chosen, BlenderQVRoom);
        // Removes the figure if another member, or nobody, is chosen now.
        if (selectedDuplicateCrew.OrNull() is { } shown && shown.Character != member) shown.Object.Destroy();
        selectedCrewPreviousButton.Interactable = selectedCrewIndex > 0;
        selectedCrewNextButton.Interactable = selectedCrewIndex < currentRarityCrews.Count - 1;
        var blended = room?.BlendedCrews.Count ?? 0;
        var max = room?.RoomDesign?.ManufactureCapacity ?? 0;
        totalBlendedText.Text = string.Create(CultureInfo.InvariantCulture, $"{blended}/{max}");
        // Without a room both counts are 0, so the button stays off. A favourite doesn't turn it
        // off; BlendCrew explains the refusal instead.
        blendButton.Interactable = member != null && blended < max && Unlocks.Points < Unlocks.Capacity;
        pointsContributionText.Text = string.Create(CultureInfo.InvariantCulture, $"+{Sacrifice}");
        selectedCrewNameText.Text = member?.ShownName ?? "";
        selectedCrewLevelText.Text =
            member == null ? "" : string.Create(CultureInfo.InvariantCulture, $"{"LV".Translate()} {member.Level}");
        selectedCrewCollectionText.Text = member?.CharacterDesign?.CollectionDesign?.CollectionName ?? "";
        if (member?.CharacterDesign?.CollectionDesign is { } collection)
            selectedCrewCollectionText.Color = collection.Color;
        crewLockPanel.Active = member?.IsFavourite == true;
        nobodyText.Active = member == null;
        // A figure that is still there shows this same member, so a mere refresh keeps it instead
        // of building a new one.
        if (member == null || selectedDuplicateCrew.IsAlive()) return;
        selectedDuplicateCrew = CharacterManager.Instance.CreateFigure(selectedCrewFrame, member, showsStats: true);
        selectedDuplicateCrew.StandStill();
        selectedDuplicateCrew.SetControlState(state: true);
        selectedDuplicateCrew.showStatsViaProfile = true;
        crewLockPanel.SetLast();
    }

    public void BlendCrew()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Chosen is not { } member) return;
        if (member.IsFavourite)
        {
            AlertController.ShowAlert("Error".Translate(),
                "You cannot blend this crew because you have locked it as a favourite.".Translate(), isError: true);
            return;
        }
        // The rarer the crew member, the longer the button waits.
        AlertController.ShowOptionPanel("Blend".Translate().Capitals(),
            "Do you want to convert {0} into DNA? This can not be undone!".Filled(
                $"<color=yellow>{member.ShownName}</color>"),
            () => BlendCrewConfirmed(member),
            countdownTime: Math.Clamp((int)RarityOf(member) - 1, 0, MaxPause));
    }

    /// <summary>
    /// The member comes from the question the player answered, not from the current selection. The
    /// wait panel stays up until BlendCrewComplete hides it.
    /// </summary>
    public void BlendCrewConfirmed(QVCharacter member)
    {
        if (BlenderQVRoom is not { } room) return;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        CharacterManager.Instance.BlendCharacter(room.RoomId, member.CharacterId,
            error => BlendCrewComplete(error, member));
    }

    public void BlendCrewComplete(QVServerMessage? error, QVCharacter member)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        SoundManager.Instance.PlaySound("Blend.ogg");
        MainSceneUIManager.Instance.OrNull()?.UpdateInventories(refreshItems: true, refreshCrews: true);
        // The answer can arrive after the menu was closed. The inventories are refreshed either
        // way, but from here on the menu's own objects are touched.
        if (!this.IsAlive()) return;
        // Has to come before the figure is destroyed, since the smoke is placed on the figure's
        // parts.
        BlendCrewAnimation();
        selectedDuplicateCrew.OrNull()?.Object.Destroy();
        RefreshPoints();
        InitializeAvailableCrews(resetRarity: false);
        // Moves to the member before the blended one: index 2 becomes 1, and 0 stays 0.
        UpdateCurrentRarityCrews(Math.Max(0, selectedCrewIndex - 1));
    }

    /// <summary>
    /// Starts one animation for each part of the figure, and the first to end shows the frame
    /// again. If the animation or the figure is missing, the frame stays visible and just the sound
    /// plays.
    /// </summary>
    private void BlendCrewAnimation()
    {
        if (AnimationManager.Instance.GetAnimationByKey("CrewDeath") is { } death
            && selectedDuplicateCrew.OrNull() is { } figure)
        {
            foreach (var part in figure.parts)
                AnimationManager.CreateAnimationObject(death, "AnimationObject",
                    part.Object.ToWorldPoint(new Vector3(part.Object.Rect.Center, 0)), Object,
                    endAction: () => selectedCrewFrame.Active = true, scale: 2);
            // The next crew member stays hidden until the smoke is gone.
            selectedCrewFrame.Active = false;
        }
        SoundManager.Instance.PlaySound("CharacterExplosion.ogg");
    }
}
