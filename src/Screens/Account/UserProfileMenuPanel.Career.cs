using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class UserProfileMenuPanel
{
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
        var begun = user.CreationDate;
        Say(startDateText, "Start Date", $"{begun.Day} {CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(begun.Month).Translate()} {begun.Year}");
        Say(languageText, "Language", LocalizationManager.Instance.GetLocalizedLanguageName(user.LanguageKey));
        Say(campaignProgressText, "Campaign Progress", $"{CampaignProgress(user)}%");
        Say(rewardPointsText, "Reward Points Collected", user.TotalRewardPoints);
        Say(highestTrophyText, "Highest Trophy", user.HighestTrophy);
        Say(totalShipsUnlockedText, "Total Ships Unlocked", user.UnlockedShipDesigns.Count);
        Say(totalCrewsUnlockedText, "Total Crews Unlocked", user.UnlockedCharacterDesigns.Count);
        Say(totalCrewsDonatedText, "Total Crews Donated", user.CrewDonated);
        Say(totalCrewsBorrowedText, "Total Crews Borrowed", user.CrewReceived);
        Say(fleetContributionScoreText, "Fleet Contribution Score", user.TotalSupplyDonation);
        Say(championshipScoreText, "Championship Score", user.ChampionshipScore);
        Say(tournamentScoreText, "Tournament Score", user.AllianceScore);
        Say(pvpAttacksWonText, "PvP Attacks Won", user.PVPAttackWins);
        Say(pvpAttacksLostText, "PvP Attacks Lost", user.PVPAttackLosses);
        Say(pvpAttacksDrawnText, "PvP Attacks Drawn", user.PVPAttackDraws);
        Say(pvpDefensesWonText, "PvP Defenses Won", user.PVPDefenceWins);
        Say(pvpDefensesLostText, "PvP Defenses Lost", user.PVPDefenceLosses);
        Say(pvpDefensesDrawnText, "PvP Defenses Drawn", user.PVPDefenceDraws);
    }

    /// <summary>What only the player who plays here is told.</summary>
    private void ShowMembership(QVUser user)
    {
        Say(subscriptionText, "Subscription", user.IsVIP ? TimeLeft((int)(user.VipExpiryDate - SharedManager.CurrentTime()).TotalMinutes) : "None".Translate());
        Say(clientTierText, "Client Tier", PromotionManager.Instance.GetCurrentVipLevel()?.Name ?? "None".Translate());
    }

    internal static string TimeLeft(int minutes)
    {
        const int hour = 60, day = 24 * hour;
        var (amount, unit) = minutes > day ? (minutes / day, "daysSymbol") : minutes > hour ? (minutes / hour, "hoursSymbol") : (minutes, "minutesSymbol");
        return string.Format(CultureInfo.InvariantCulture, "Expires in {0}{1}".Translate(), amount, unit.Translate());
    }

    internal static int CampaignProgress(QVUser user)
    {
        var all = Designs.All<MissionDesign>().Count(static mission => mission.IsSinglePlay);
        return all == 0 ? 0 : Math.Min(100, user.CompletedMissionDesignIds.Count * 100 / all);
    }

    private static void Say(Label label, string key, object value) => label.Text = string.Create(CultureInfo.InvariantCulture, $"{key.Translate()}: {value}");
}
