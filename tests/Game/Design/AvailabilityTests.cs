using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class AvailabilityTests : DesignFixture
{
    [Theory]
    [InlineData(0, 0, 3, false)] // the first moment is outside
    [InlineData(0, 1, 3, true)]
    [InlineData(1, 1, 3, false)]
    [InlineData(2, 23, 3, false)]
    [InlineData(3, 0, 3, true)]
    [InlineData(9, 23, 3, true)]
    [InlineData(10, 0, 1, false)] // and so is the last
    [InlineData(1, 1, 0, false)]
    public void Missions_open_every_so_many_days(int day, int hour, int everyDays, bool isOpen)
    {
        Game.Clock.SetDate(Monday.AddDays(day).AddHours(hour));
        var mission = new MissionDesign
        {
            AvailableFrom = Monday, AvailableTo = Monday.AddDays(10), AvailableEveryXDays = everyDays, MinShipLevel = 5,
            MaxShipLevel = 5
        };
        Assert.Equal(isOpen, mission.IsAvailable);
        // A reward without a cycle is there every day.
        var reward = new RewardDesign
        {
            AvailableFrom = mission.AvailableFrom, AvailableTo = mission.AvailableTo, AvailableEveryXDays = everyDays
        };
        Assert.Equal(isOpen || everyDays == 0, reward.IsAvailable);
        Player.Level = 6;
        Assert.False(mission.IsAvailable);
    }

    [Fact]
    public void Nothing_without_an_end_date_is_available()
    {
        Game.Clock.SetDate(Monday.AddHours(1));
        Assert.False(QVObject.Deserialize<MissionDesign>("<MissionDesign AvailableFrom='2026-03-02T00:00:00' AvailableTo='' AvailableEveryXDays='1' MaxShipLevel='9'/>").IsAvailable);
        Assert.False(
            QVObject.Deserialize<RewardDesign>("<RewardDesign AvailableFrom='2026-03-02T00:00:00'/>").IsAvailable);
        Preferences.Current.SetInt("ShowAllBankOffers", 1);
        Assert.False(QVObject.Deserialize<QVPromotionDesign>("<PromotionDesign FromDate='2026-03-02T00:00:00'/>")
            .IsAvailable(null, null));
    }

    [Theory]
    [InlineData(1, 18, 7, 2, true, 6)]
    [InlineData(2, 0, 7, 2, false, 0)]
    [InlineData(8, 12, 7, 2, true, 12)]
    [InlineData(8, 12, 1, 1, true, 12 + 24 * 21)]
    [InlineData(8, 12, 0, 2, false, 12 + 24 * 21)]
    [InlineData(29, 18, 7, 2, true, 6)]
    [InlineData(30, 0, 7, 2, false, 0)]
    public void Promotions_run_for_the_first_days_of_each_round(int day, int hour, int everyDays, int forDays,
        bool isOpen, int hoursLeft)
    {
        Game.Clock.SetDate(Monday.AddDays(day).AddHours(hour));
        var promotion = new QVPromotionDesign
        {
            PromotionDesignId = 4, FromDate = Monday, ToDate = Monday.AddDays(30), AvailableEveryXDays = everyDays,
            AvailableForDays = forDays
        };
        Assert.Equal(isOpen, promotion.IsAvailable(Player.User, null));
        Assert.Equal(hoursLeft, promotion.PromotionTimeRemaining / 3600);
        promotion.RequiredPromotionDesignId = 3;
        Assert.False(promotion.IsAvailable(Player.User, null));
        Player.User.ActivatedPromotions = [3];
        Assert.Equal(isOpen, promotion.IsAvailable(Player.User, null));
        Preferences.Current.SetInt("ShowAllBankOffers", 1);
        Assert.Equal(day < 30, promotion.IsAvailable(null, null));
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("shiplevel>=2 && purchaserewardpoints>99", 100)]
    [InlineData("purchaserewardpoints>=100", 100)]
    [InlineData("purchaserewardpoints>=100 && purchaserewardpoints>=200", 200)]
    public void Promotions_say_how_many_points_they_require(string requirement, int points) =>
        Assert.Equal(points, new QVPromotionDesign { RequirementString = requirement }.RequiredPromotionPoints);

    [Fact]
    public void Some_promotions_can_be_bought_only_once()
    {
        var promotion =
            new QVPromotionDesign { PromotionDesignId = 4, Flags = (int)PromotionDesignFlag.SinglePurchase };
        Assert.True(promotion.IsPurchasable);
        Player.User.ActivatedPromotions = [4];
        Assert.False(promotion.IsPurchasable);
        promotion.Flags = 0;
        Assert.True(promotion.IsPurchasable);
    }

    [Fact]
    public void News_without_an_end_never_expires()
    {
        Game.Clock.SetDate(Monday);
        Assert.Equal(Monday.AddMonths(1), QVObject.Deserialize<NewsDesign>("<NewsDesign/>").ExpiryDate);
        Assert.Contains("ExpiryDate=\"\"", QVObject.Deserialize<NewsDesign>("<NewsDesign ExpiryDate=''/>").Serialize());
    }

    [Theory]
    [InlineData(0, -4, 0, false)]
    [InlineData(3, -4, 0, true)]
    [InlineData(3, -2, 0, false)]
    [InlineData(3, 4, 1, true)] // its round ended four days ago
    [InlineData(3, 4, 3, false)]
    public void Ended_tasks_are_purged_after_the_grace_period(int grace, int endDay, int repeatDays, bool isPurged)
    {
        Game.Clock.SetDate(Monday);
        Player.Grace = grace;
        Set(static d => d.TaskDesignId, new TaskDesign
        {
            TaskDesignId = 1, FirstFrom = Monday.AddDays(-30), LastTo = Monday.AddDays(endDay), RepeatDays = repeatDays
        });
        Assert.Equal(isPurged, new QVTask { TaskDesignId = 1, BeginDate = Monday.AddDays(-5) }.IsPurged);
    }
}
