/*
 * Lets the player choose a training for one crew member and compare the values before and after
 * it. The crew member must be set before ShowMenu, which fills the list and starts the animation.
 * Choosing an item stores its design, which ConfirmTraining and the statistics both read.
 * ShowStats rebuilds the rows from that design and from showingTrainedStats, which the animation
 * flips in a loop.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Starts the training of a crew member that is in a gym.</summary>
public sealed partial class GymMenuPanel : MenuPanel, ISelectionPanel
{
    private const double ViewTime = 5, FadeTime = 0.5;
    private static readonly Color Blue = new(74 / 255f, 140 / 255f, 196 / 255f), Yellow = new(1, 176 / 255f, 32 / 255f),
        Green = new(70 / 255f, 208 / 255f, 122 / 255f);

    public Image characterPortrait = null!;
    public Label trainingTitleText = null!;
    public Label trainingText = null!;
    public Image trainingBar = null!;
    public SceneObject statsPanel = null!;
    public Template statRow = null!;
    public SceneObject itemsList = null!;
    public Template gymItemPrefab = null!;
    public SceneObject chosen = null!;
    public Image selectedItem = null!;
    public Label selectedItemNameText = null!;
    public Label selectedItemDescriptionText = null!;
    public Countdown trainingTime = null!;
    public TrainingResultsPanel gains = null!;
    public CostButton confirmTrainingButton = null!;

    /// <summary>
    /// Choosing another training doesn't reset this, so if the trained values are in view, those of
    /// the new choice appear at once.
    /// </summary>
    private bool showingTrainedStats;

    /// <summary>The crew member, which must be set before the panel opens.</summary>
    [NotCopied] public SceneObject? selectedCrew { get; set; }
    [NotCopied] public TrainingDesign? currentTrainingDesignSelection { get; private set; }

    /// <summary>
    /// Looked up at each use, so callers must allow for null each time.
    /// </summary>
    private CharacterMainEntity? Member => selectedCrew.OrNull()?.Get<CharacterMainEntity>();

    void ISelectionPanel.Show(SceneObject selected) => selectedCrew = selected;

    public override void ShowMenu()
    {
        // The panel needs a crew member standing in a training room. Otherwise it destroys itself
        // before anything is filled in or shown.
        if (Member.OrNull() is not { CurrentRoom.RoomDesign: { RoomType: RoomType.Training } gym, Character: { } crew })
        {
            Object.Destroy();
            return;
        }
        titleText.Text = crew.ShownName;
        trainingTitleText.Text = "Training".Translate().WithColon();
        characterPortrait.SetImageSprite(crew.ProfileSprite);
        gains.ShowsWholeXp = true;
        UpdateGymList(gym);
        Run(StatsPanelAnimation());
        base.ShowMenu();
    }

    public void UpdateGymList(RoomDesign gym)
    {
        itemsList.DestroyChildren();
        var all = TrainingManager.GetTrainingsFor(gym);
        var items = all.ConvertAll(design =>
        {
            var item = gymItemPrefab.Make<GymItem>(itemsList);
            item.Show(design, SelectGymItem);
            return item;
        });
        // With no training on offer, the button and the details are hidden and only the present
        // values are shown.
        confirmTrainingButton.Object.Active = all.Count > 0;
        chosen.Active = all.Count > 0;
        // Selecting the first item also draws the statistics, so ShowStats is called directly only
        // when the list is empty.
        if (items.Count > 0) SelectGymItem(items[0]);
        else ShowStats();
    }

    public void SelectGymItem(GymItem item)
    {
        if (item.Design is not { } design) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        // Every tile is set, not just the new one, which clears the mark on the previous choice.
        foreach (var other in itemsList.GetAll<GymItem>()) other.Get<Button>()!.IsSelected = other == item;
        currentTrainingDesignSelection = design;
        selectedItem.SetImageSprite(design.Sprite);
        selectedItemNameText.Text = design.TrainingName;
        selectedItemDescriptionText.Text = design.TrainingDescription;
        trainingTime.Object.Active = design.Duration >= 1;
        trainingTime.Show(TimeSpan.FromSeconds(design.Duration));
        gains.ShowTrainingResultsPanel(design, Member.OrNull()?.Character);
        // A cost that is null or has no entries is written as free.
        if (design.Cost is { Count: > 0 } price) confirmTrainingButton.ShowCost(price);
        else confirmTrainingButton.ShowText("FREE".Translate());
        ShowStats();
    }

    private void ShowStats()
    {
        if (Member.OrNull()?.Character is not { } crew) return;
        trainingText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{crew.TrainingUsed}/{crew.TotalTrainingCapacity}");
        // The cast avoids whole-number division: 30 used of 120 fills 0.25. A capacity of 0 is
        // divided as 1.
        trainingBar.Fill = (float)crew.TrainingUsed / Math.Max(1, crew.TotalTrainingCapacity);
        statsPanel.DestroyChildren();
        // Gains are green while the trained values are in view and yellow otherwise.
        var gain = showingTrainedStats ? Green : Yellow;
        var lines = new List<AttributeMenuItem>();
        // The trained values need a chosen training; without one the present values are shown in
        // both phases.
        foreach (var row in showingTrainedStats && currentTrainingDesignSelection is { } training
            ? GymStats.Trained(crew, training)
            : GymStats.Now(crew))
        {
            var line = statRow.Make<AttributeMenuItem>(statsPanel);
            line.Show(row.Stat);
            line.extraIcon.SetImageSprite(row.Icon);
            line.currentBar.Color = row.IsTrained ? Yellow : Blue;
            // Both bars fade together. An upgrade bar that is no longer than the current one would shine through it.
            if (line.upgradeBar.IsAlive())
            {
                line.upgradeBar.Color = gain;
                line.upgradeBar.Enabled = line.upgradeBar.Fill > line.currentBar.Fill;
            }
            if (line.upgradeText.IsAlive()) line.upgradeText.Color = row.IsMarked ? gain : Color.White;
            lines.Add(line);
        }
        // Aligning waits until all rows exist, as it works on them together.
        AttributeMenuItem.Align(lines);
    }

    /// <summary>Alternates between the crew member's values and what the chosen training makes of them.</summary>
    private IEnumerator<Wait> StatsPanelAnimation()
    {
        // The opacity belongs to the panel, not to its rows, so it lasts when ShowStats replaces
        // them.
        var group = statsPanel.GetOrAdd<OpacityGroup>();
        while (true)
        {
            yield return Wait.Seconds(ViewTime);
            group.FadeTo(0, FadeTime);
            // The wait matches the fade, so the rows are swapped while they can't be seen. Each
            // view lasts 5.5 seconds from swap to swap, including both fades.
            yield return Wait.Seconds(FadeTime);
            showingTrainedStats = !showingTrainedStats;
            ShowStats();
            group.FadeTo(1, FadeTime);
        }
    }
}
