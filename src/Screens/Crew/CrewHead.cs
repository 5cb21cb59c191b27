/*
 * Fills the head of a crew member's profile from its record and its design. Show sets all parts in
 * one pass and keeps nothing between calls, so it has to be called again after the record changes.
 * For a mere design it hides the experience and the favourite's sign.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Name, face and rarity of a crew member, and how far level and training have come.</summary>
public sealed class CrewHead : Component
{
    public Image portrait = null!;
    public Label nameText = null!;
    public RarityStars stars = null!;
    public Image favourite = null!;
    public Label levelText = null!;
    public Label xpText = null!;
    public Image xpBar = null!;
    public SceneObject xpFrame = null!;
    public SceneObject training = null!;
    public Label trainingTitle = null!;
    public Label trainingText = null!;
    public Image trainingBar = null!;

    /// <param name="isDesign">A kind of crew, not yet a member, so without experience.</param>
    public void Show(QVCharacter crew, bool isDesign = false)
    {
        var design = crew.CharacterDesign;
        portrait.SetImageSprite(crew.ProfileSprite);
        nameText.Text = crew.ShownName;
        stars.Show(design?.Rarity ?? Rarity.Common);
        // The favourite's sign is a button. Where it does nothing it isn't shown.
        favourite.Object.Active = !isDesign && crew.IsOwnedByPlayer && !favourite.Get<Button>()!.Clicked.IsEmpty;
        favourite.SetImageSprite(
            SpriteManager.GetSpriteByKey(crew.IsFavourite ? "FavouriteLock_On" : "FavouriteLock_OFF"));
        levelText.Text = "Level".Translate().WithValue(string.Create(CultureInfo.InvariantCulture,
            $"{crew.Level}/{CharacterManager.MAX_CHARACTER_LEVEL}"));
        xpFrame.Active = !isDesign;
        xpText.Object.Active = !isDesign;
        // Progress is rounded down and the goal up, so that shortened numbers don't make the goal
        // look reached too early.
        xpText.Text = "Xp".Translate().WithValue(
            $"{crew.Xp.ToFormattedString(roundUp: false)}/{crew.MaxXP.ToFormattedString(roundUp: true)}");
        // The bar covers the current level only: with MinXP 100, MaxXP 300 and Xp 150 it is 50 /
        // 200, a quarter full. Where the range is empty it is full, which also avoids a division
        // by zero.
        xpBar.Fill = crew.MaxXP > crew.MinXP ? (float)(crew.Xp - crew.MinXP) / (crew.MaxXP - crew.MinXP) : 1;
        training.Active = crew.TotalTrainingCapacity > 0;
        trainingTitle.Text = "Training".Translate().WithColon();
        // The number after the slash is the design's own capacity, and a bonus follows in green:
        // 12 used of 100 with 5 extra reads 12/100(+5). The bar below measures against the total
        // capacity instead.
        trainingText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{crew.TrainingUsed}/{design?.TrainingCapacity}")
                + (crew.BonusTrainingCapacity > 0
                    ? string.Create(CultureInfo.InvariantCulture,
                        $"(<color=lime>+{crew.BonusTrainingCapacity}</color>)")
                    : "");
        // At least 1 as divisor keeps a capacity of 0 from dividing by zero.
        trainingBar.Fill = (float)crew.TrainingUsed / Math.Max(1, crew.TotalTrainingCapacity);
    }
}
