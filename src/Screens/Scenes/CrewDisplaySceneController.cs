/*
 * Stages the arrival and departure of one crew member at a time. DisplayCrew clears away what the
 * last one left, makes a hidden figure and runs DisplayPurchasedCrew, which plays the teleporter,
 * then shows name, ability and stats, and at last the stars. HidePurchasedCrew takes a fired or
 * replaced member away and can lead back to DisplayCrew. These routines run over many frames and
 * share displayedCharacterEntity, so the arrival and the stars check that their figure is still
 * there before they add to the picture.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Beams in new crew, shows what it can do, and lets the player keep it, send it away or draw again.</summary>
public sealed partial class CrewDisplaySceneController : ShowcaseScene<CrewDisplaySceneController>
{
    /// <summary>How far the middle of the teleporter's effect is above the figure's.</summary>
    private static readonly System.Numerics.Vector3 EffectPlace = new(0, 7, 0);

    /// <summary>Set before the scene opens.</summary>
    [PerSession] public static partial DrawDesign? currentDrawDesign { get; set; }

    /// <summary>Set when an item paid for the draw.</summary>
    [PerSession] public static partial QVItem? currentItem { get; set; }

    /// <summary>
    /// CanBegin needs it before the scene opens; CrewArrived replaces it after each further draw.
    /// </summary>
    [PerSession] public static partial QVMainCharacter? PurchasedQVCharacter { get; set; }

    /// <summary>
    /// Null before the first arrival and from the moment a member is sent away. EnableButtons and
    /// ShowRarity rely on that.
    /// </summary>
    private CharacterUIEntity? displayedCharacterEntity;

    public OpacityGroup crewPurchasePanel = null!;
    public OpacityGroup crewPurchaseLight = null!;
    public OpacityGroup crewPurchaseContainer = null!;
    public OpacityGroup crewNamePanel = null!;
    public OpacityGroup crewPurchaseInfoPanel = null!;

    /// <summary>Where the light brings people and takes them away.</summary>
    public SceneObject crewPurchaseLightSpot = null!;
    public SceneObject crewPurchaseRarityPanel = null!;
    public Template rarityStar = null!;
    public Template rarityStarLegendaryPref = null!;
    public Image crewCollectionIcon = null!;
    public Label crewNameText = null!;
    public InfoCard ability = null!;
    public Label heroDrawText = null!;
    public Label doneText = null!;

    /// <summary>Attack, repair, pilot, science, engine, weapon.</summary>
    public AttributeMenuItem[] stats = [];

    protected override bool CanBegin => PurchasedQVCharacter != null;

    protected override void Begin()
    {
        UpdateResourcePanel();
        crewPurchaseLight.Alpha = 0;
        crewPurchasePanel.Alpha = 0;
        crewPurchasePanel.FadeTo(1, 0.5);
        DisplayCrew();
    }

    /// <summary>The tutorial goes on after its break.</summary>
    public override void ReturnToMainScene()
    {
        if (TutorialManager.tutorialing
                && TutorialManager.currentStep is >= TutorialStep.AchievementDescription and <= TutorialStep.MidBreak)
            TutorialManager.DropTutorialStep(TutorialStep.MidBreak);
        base.ReturnToMainScene();
    }

    private void DisplayCrew()
    {
        // Starts from an empty stage, whether this is the first member or a later one. The
        // container stays at alpha 0 until UpdateCrewDisplay, so the figure isn't seen while the
        // teleporter is still at work.
        if (PurchasedQVCharacter is not { } member) return;
        doneText.Text = "Accept".Translate().Capitals();
        crewPurchaseContainer.Object.DestroyChildren();
        crewPurchaseRarityPanel.DestroyChildren();
        crewPurchaseInfoPanel.Alpha = 0;
        crewNamePanel.Alpha = 0;
        crewPurchaseContainer.Alpha = 0;
        displayedCharacterEntity = CharacterManager.Instance.CreateFigure(crewPurchaseContainer.Object, member);
        displayedCharacterEntity.StandStill();
        crewPurchaseLight.FadeTo(1, 0.5, delay: 0.5);
        Run(DisplayPurchasedCrew(displayedCharacterEntity, member));
    }

    private IEnumerator<Wait> DisplayPurchasedCrew(CharacterUIEntity figure, QVMainCharacter member)
    {
        yield return Wait.Seconds(0.5);
        SoundManager.Instance.PlaySound("newCharacter.ogg");
        var effect = Effect("TeleportAnimationArrived", crewPurchaseLightSpot, EffectPlace);
        // The effect's own end sets the pace, so a longer or shorter animation needs no change
        // here.
        yield return Wait.Until(() => !effect.IsAlive());
        // The figure may have been destroyed during the waits, and then there is nobody to
        // present.
        if (!figure.IsAlive()) yield break;
        UpdateCrewDisplay(figure, member);
        // Enables the buttons before the stars appear, so the player may fire or redraw while
        // ShowRarity is still waiting or running.
        DisplayPurchasedCrewComplete();
        yield return Wait.Seconds(2);
        yield return Wait.For(Run(ShowRarity(figure, member.CharacterDesign?.Rarity ?? Rarity.Common)));
    }

    private void UpdateCrewDisplay(CharacterUIEntity figure, QVMainCharacter member)
    {
        var design = member.CharacterDesign;
        // Comparing null with 0 gives false, so neither a missing design nor a file id of 0 plays
        // a sound.
        if (design?.TapSoundFileId > 0) SoundManager.Instance.PlaySound(design.TapSoundFileId);
        crewPurchaseContainer.FadeTo(1, 0.1);
        figure.Run(figure.FadeBlackToWhite(borderFadeTime: 1, partFadeTime: 1));

        crewNameText.Text = member.ShownName;
        crewCollectionIcon.Object.Active = design?.CollectionDesign != null;
        crewCollectionIcon.SetImageSprite(design?.CollectionDesign?.IconSprite);
        crewNamePanel.FadeTo(1, 0.1);
        ability.ShowAbility(member);
        if (design != null)
        {
            // The order must match that of stats, since the two are paired by index. The loop runs
            // over stats, so six entries are the limit; a seventh would reach past the end of
            // lines. Without a design the stats stay as they are.
            var now = member.currentStats;
            (string Title, double Now, double Max)[] lines =
            [
                ("Attack", now.ATK, design.FinalAttack), ("Repair", now.RPR, design.FinalRepair),
                ("Pilot", now.PLT, design.FinalPilot),
                ("Science", now.SCI, design.FinalScience), ("Engine", now.ENG, design.FinalEngine),
                ("Weapon", now.WPN, design.FinalWeapon),
            ];
            for (var i = 0; i < stats.Length; i++)
                stats[i].Show(CrewStats.Line(lines[i].Title, lines[i].Now, lines[i].Max));
        }
        crewPurchaseInfoPanel.FadeTo(1, 1);
        returnButton.Object.Active = true;
        returnButton.Interactable = true;
    }

    private void ExplainAbility()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        CrewSheet.ExplainAbility(PurchasedQVCharacter);
    }

    /// <summary>
    /// Shows the stars one by one, and then all of them flash. Crew of the highest rarities has a badge instead.
    /// </summary>
    private IEnumerator<Wait> ShowRarity(CharacterUIEntity figure, Rarity rarity)
    {
        var badge = rarity switch
        {
            Rarity.Special => "CharacterRarityLevelIcon_2",
            Rarity.Legendary => "LegendaryCharactersBadge",
            _ => null
        };
        var stars = new List<Animator>();
        // A badge stands alone. Otherwise there is one star more than the rarity's numeric value:
        // 0 gives one star, 3 gives four.
        var count = badge != null ? 1 : (int)rarity + 1;
        // Tested before each star, because the waits leave time for a firing or a redraw. If the
        // member goes after two of four stars, the third is not made and can't land in the panel
        // of the next member.
        for (var i = 0; i < count && figure == displayedCharacterEntity && figure.IsAlive(); i++)
        {
            var star = (badge == null ? rarityStar : rarityStarLegendaryPref).Make(crewPurchaseRarityPanel);
            if (badge != null) star.Get<Image>()!.SetImageSprite(SpriteManager.GetSpriteByKey(badge));
            stars.Add(star.Get<Animator>()!);
            yield return Wait.Seconds(badge == null ? 0.5 : 1.5);
        }
        yield return Wait.Seconds(0.5);
        // Where is evaluated as the loop goes on, so a star destroyed during one of the short
        // waits is left out when its turn comes.
        foreach (var star in stars.Where(static star => star.IsAlive()))
        {
            star.Trigger("finish");
            yield return Wait.Seconds(0.05);
        }
    }

    /// <summary>
    /// Takes the figure away at once and lets the effect play on the empty spot. endAction runs
    /// only after the effect has ended, so a new member's arrival doesn't overlap with it.
    /// </summary>
    private IEnumerator<Wait> HidePurchasedCrew(Action? endAction)
    {
        crewNamePanel.FadeTo(0, 0.2);
        crewPurchaseInfoPanel.FadeTo(0, 0.2);
        crewPurchaseRarityPanel.DestroyChildren();
        crewPurchaseLight.FadeTo(0, 0.5);
        displayedCharacterEntity.OrNull()?.Object.Destroy();
        // Cleared before the wait, so that EnableButtons below leaves the fire button disabled and
        // a ShowRarity still running makes no more stars.
        displayedCharacterEntity = null;
        var effect = Effect("TeleportAnimationSent", crewPurchaseLightSpot, EffectPlace);
        yield return Wait.Until(() => !effect.IsAlive());
        EnableButtons();
        endAction?.Invoke();
    }
}
