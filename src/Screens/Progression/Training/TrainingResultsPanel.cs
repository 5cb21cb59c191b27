using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What training would give, as a part of other panels.</summary>
public sealed partial class TrainingResultsPanel : Component
{
    private const string XpIcon = "Training_XP_icon";

    public Template row = null!;

    private TrainingDesign? trainingDesign;
    private QVCharacter? characterRef;
    private int lastFatigue;

    /// <summary>Experience is shown in full, even what goes beyond the next level.</summary>
    public bool ShowsWholeXp { get; set; }

    /// <param name="charRef">Null shows what the training gives to anyone.</param>
    public void ShowTrainingResultsPanel(TrainingDesign trainingDesignNew, QVCharacter? charRef)
    {
        trainingDesign = trainingDesignNew;
        characterRef = charRef;
        UpdateTrainingResults();
    }

    /// <summary>Shows a gain of experience alone.</summary>
    public void ShowTrainingResultsPanelXPOnly(int xp)
    {
        trainingDesign = null;
        characterRef = null;
        Object.DestroyChildren();
        Add(SpriteManager.GetSpriteByKey(XpIcon), xp.ToString(CultureInfo.InvariantCulture));
    }

    public void UpdateTrainingResults()
    {
        if (trainingDesign is not { } training) return;
        lastFatigue = characterRef?.CurrentFatigue ?? 0;
        Object.DestroyChildren();
        foreach (var stat in TrainingGain.Stats.Where(stat => training.ChanceOf(stat) > 0))
            Add(stat.ToSpriteDesign(), Predict(training, stat));
        if (training.XpChance < 1) return;
        var xp = training.XpChance;
        if (characterRef != null && !ShowsWholeXp)
            xp = Math.Min(xp, Math.Max(0, characterRef.MaxXP - characterRef.Xp));
        Add(SpriteManager.GetSpriteByKey(XpIcon), xp.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Tired crew gains less, and recovers while the panel is open.</summary>
    protected override void OnFrame()
    {
        if (characterRef != null && characterRef.CurrentFatigue != lastFatigue) UpdateTrainingResults();
    }

    /// <summary>A gain that is sure is yellow, and so is one that is less than the training's full chance.</summary>
    private string Predict(TrainingDesign training, EnhancementType stat)
    {
        var (min, max) = TrainingGain.Of(characterRef, training, stat);
        if (min != 0)
            return min < max ? $"<color=yellow>{min}-{max}</color>%" : $"<color=yellow>{min}</color>%";
        var words = $"{(max > 0 ? "≤" : "")}{max}";
        return max == training.ChanceOf(stat) ? $"{words}%" : $"<color=yellow>{words}</color>%";
    }

    private void Add(SpriteDesign? icon, string words) =>
        row.Make<GymMenuTrainingResultPanel>(Object).Show(icon, words);
}
