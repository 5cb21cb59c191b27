/*
 * Fills the career and membership labels of a player's profile. ShowCareer takes its figures from
 * the user it is given, while ShowMembership also asks PromotionManager for the current level.
 * TimeLeft and CampaignProgress turn raw values into what is shown, and the two forms of Say write
 * numbers and texts to the labels.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class UserProfileMenuPanel
{
    /// <summary>
    /// The labels are written without a null check, so each must be assigned before its part of the
    /// profile is shown.
    /// </summary>
    public Label startDateText = null!;
    public Label languageText = null!;
    public Label subscriptionText = null!;
    public Label clientTierText = null!;
    public Label campaignProgressText = null!;
    public Label rewardPointsText = null!;
    public Label highestTrophyText = null!;
    public Label totalShipsUnlockedText = null!;
    public Label totalCrewsUnlockedText = null!;
    public Label totalCrewsDonatedText = null!;
    public Label totalCrewsBorrowedText = null!;
    public Label fleetContributionScoreText = null!;
    public Label championshipScoreText = null!;
    public Label tournamentScoreText = null!;
    public Label pvpAttacksWonText = null!;
    public Label pvpAttacksLostText = null!;
    public Label pvpAttacksDrawnText = null!;
    public Label pvpDefensesWonText = null!;
    public Label pvpDefensesLostText = null!;
    public Label pvpDefensesDrawnText = null!;

    private void ShowCareer(QVUser user)
    {
        Say(startDateText, user.CreationDate.ToMonthText(withDay: true));
        Say(languageText, LocalizationManager.Instance.GetLocalizedLanguageName(user.LanguageKey));
        Say(campaignProgressText, $"{CampaignProgress(user)}%");
        Say(rewardPointsText, user.TotalRewardPoints);
        Say(highestTrophyText, user.HighestTrophy);
        Say(totalShipsUnlockedText, user.UnlockedShipDesigns.Count);
        Say(totalCrewsUnlockedText, user.UnlockedCharacterDesigns.Count);
        Say(totalCrewsDonatedText, user.CrewDonated);
        Say(totalCrewsBorrowedText, user.CrewReceived);
        Say(fleetContributionScoreText, user.TotalSupplyDonation);
        Say(championshipScoreText, user.ChampionshipScore);
        Say(tournamentScoreText, user.AllianceScore);
        Say(pvpAttacksWonText, user.PVPAttackWins);
        Say(pvpAttacksLostText, user.PVPAttackLosses);
        Say(pvpAttacksDrawnText, user.PVPAttackDraws);
        Say(pvpDefensesWonText, user.PVPDefenceWins);
        Say(pvpDefensesLostText, user.PVPDefenceLosses);
        Say(pvpDefensesDrawnText, user.PVPDefenceDraws);
    }

    /// <summary>Shows the membership, which concerns only the player's own profile.</summary>
    private void ShowMembership(QVUser user)
    {
        // The cast drops the seconds: 90.9 minutes count as 90. The expiry date is only read for a
        // member.
        Say(subscriptionText, user.IsVIP
            ? TimeLeft((int)(user.VipExpiryDate - SharedManager.CurrentTime()).TotalMinutes)
            : "None".Translate());
        // The level doesn't come from the user passed in, so it would be wrong on somebody else's
        // profile.
        Say(clientTierText, PromotionManager.Instance.GetCurrentVipLevel()?.Name ?? "None".Translate());
    }

    /// <summary>
    /// Uses the largest unit the time exceeds and rounds down: 3000 minutes give 2 days, and 90
    /// give 1 hour. The limits themselves belong to the smaller unit, so 1440 minutes are 24 hours
    /// and 60 stay 60 minutes. Zero and negative times stay in minutes.
    /// </summary>
    internal static string TimeLeft(int minutes)
    {
        const int hour = 60, day = 24 * hour;
        var (amount, unit) = minutes switch
        {
            > day => (minutes / day, "daysSymbol"),
            > hour => (minutes / hour, "hoursSymbol"),
            _ => (minutes, "minutesSymbol"),
        };
        return "Expires in {0}{1}".Filled(amount, unit.Translate());
    }

    /// <summary>
    /// The share of single-play missions completed, as a whole percentage from 0 to 100.
    /// </summary>
    internal static int CampaignProgress(QVUser user)
    {
        var all = Designs.All<MissionDesign>().Count(static mission => mission.IsSinglePlay);
        // Multiplying first keeps the fraction that whole-number division would lose: 37 of 150
        // gives 3700 / 150 = 24, not 0. Without missions the result is 0, which avoids dividing by
        // zero. The completed ones aren't filtered by kind here and can outnumber the single-play
        // ones: 160 of 150 would give 106, so the result is capped.
        return all == 0 ? 0 : Math.Min(100, user.CompletedMissionDesignIds.Count * 100 / all);
    }

    /// <summary>
    /// The invariant culture keeps the number's form the same whatever the system's regional
    /// settings are.
    /// </summary>
    private static void Say(Label label, int number) => label.Text = number.ToString(CultureInfo.InvariantCulture);
    private static void Say(Label label, string value) => label.Text = value;
}
