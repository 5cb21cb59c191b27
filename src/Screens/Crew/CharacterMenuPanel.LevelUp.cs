using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Takes the crew member to the next level.</summary>
public partial class CharacterMenuPanel
{
    public CostButton upgradeButton = null!;
    public SceneObject gearButtons = null!;
    public Button removeAllButton = null!;
    public Button consumeButton = null!;

    private bool CanBeUpgradedHere => !UserManager.stationLogin && Entity?.Character.IsBorrowedCrew == false;

    private static int Limit => CharacterManager.MaxLevelOn(CurrentPlayer.Instance.ShipLevel);

    /// <summary>The ship's level and the experience allow another one now.</summary>
    private static bool IsReady(QVCharacter crew) =>
        crew is QVMainCharacter { IsBorrowedCrew: false, CanLevelUp: true };

    /// <summary>Some kinds of crew end below the highest level of all.</summary>
    private static bool IsAtHighestLevel(QVCharacter crew) =>
        crew.Level >= (crew.CharacterDesign?.MaxCharacterLevel ?? CharacterManager.MAX_CHARACTER_LEVEL);

    private void ShowUpgradeButton(QVCharacter crew)
    {
        upgradeButton.Interactable = IsReady(crew);
        TutorialObject.Mark(upgradeButton.Object, TutorialStep.TapCharacterUpgradeButton);
        GuideObject.Mark(upgradeButton.Object, GuideEvent.ProfileUpgradeButtonClicked,
            GuideController.Instance.LeadsTo(Entity));
        var cost = CrewPrices.LevelUp(crew).ToGasObject();
        if (!IsReady(crew)) upgradeButton.ShowText(WhatIsMissing(crew).Capitals());
        else if (cost.quantity < 1) upgradeButton.ShowText("FREE".Translate());
        else upgradeButton.ShowCost(cost, isAffordable: PaymentHelper.CurrencyLackAmount(cost) == 0);
    }

    private static string WhatIsMissing(QVCharacter crew)
    {
        if (IsAtHighestLevel(crew)) return "Max Level".Translate();
        return crew.Level < Limit ? "Need {0} XP".Filled(crew.MaxXP - crew.Xp) : "Upgrade Ship".Translate();
    }

    private void UpgradeCharacter()
    {
        if (Entity is not { } entity || MainSceneUIManager.Instance.OrNull() is not { } home) return;
        upgradeButton.Interactable = false;
        home.UpgradeCharacter(entity, () => CheckPostUpgrade(entity), () =>
        {
            if (!IsDestroyed && Entity == entity) upgradeButton.Interactable = true;
        });
    }

    /// <summary>
    /// Closes the menu once its crew member lacks the experience for another level, or has the highest. If the player
    /// has gone on to another one, it stays.
    /// </summary>
    private void CheckPostUpgrade(CharacterEntity upgraded)
    {
        if (IsDestroyed || Entity is not { Character: var crew } entity) return;
        if (entity == upgraded && (crew.Xp < crew.MaxXP || IsAtHighestLevel(crew))) HandleClose();
        else UpdateProfile();
    }
}
