namespace Quorvane.Game.Tests;

public sealed class BankGroupTests : DesignFixture
{
    public BankGroupTests()
    {
        Set(static d => d.PromotionDesignId,
            Offer(1, PromotionType.Offer, "sale1"), Offer(2, PromotionType.DailyDealOffer, "sale0"),
            Offer(3, PromotionType.None, "500vorazir"), Offer(4, PromotionType.Offer, ""),
            Offer(5, PromotionType.Offer, "sale1", ended: true));
    }

    [Theory]
    [InlineData("", "1 2 3 4")]
    [InlineData("PromotionType == Offer", "1 4")]
    [InlineData("(promotiontype == offer", "1 4")]                              // closed by itself
    [InlineData("PackId == 'SALE1' || packid == \"500Vorazir\"", "1 3")]        // texts in any case
    [InlineData("packid == ''", "4")]
    [InlineData("userhasactivated == 1", "2")]
    [InlineData("promotiontype == offer and singlepurchase == 0", "1 4")]
    [InlineData("isdebug", "")]
    [InlineData("promotiontype == offer and isdebug == 0", "")]
    [InlineData("dayofweek == 1 and dayofmonth == 2", "1 2 3 4")]
    [InlineData("dayofweek == 0", "")]
    [InlineData("promotiontype == offer and or(packid == '', or(packid == 'sale1', orderindex > 9))", "1 4")]
    [InlineData("or((packid == ''), orderindex > 9)", "4")]
    [InlineData("promotiontype ==== (((", "")]                                 // nothing that can't be read is sold
    public void A_tab_shows_what_meets_its_condition(string filter, string shown)
    {
        Game.Clock.SetDate(Monday);
        UserManager.Instance.user.ActivatedPromotions = [2];
        Assert.Equal(shown, string.Join(' ', new BankGroup { FilterQueryString = filter }
            .FilteredPromotions.Select(static offer => offer.PromotionDesignId)));
    }

    private static QVPromotionDesign Offer(int id, PromotionType type, string pack, bool ended = false) => new()
    {
        PromotionDesignId = id, PromotionType = type, PackId = pack, FromDate = new DateTime(2020, 1, 1),
        ToDate = new DateTime(ended ? 2021 : 2100, 1, 1), AvailableEveryXDays = 1, AvailableForDays = 1,
    };
}
