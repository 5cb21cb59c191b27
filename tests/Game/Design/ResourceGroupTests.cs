using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class ResourceGroupTests : IDisposable
{
    private readonly RequirementsFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData("gas:100", CurrencyType.Gas, 2, 100, "gas:2x100", "gas:2")]
    [InlineData("vorazir:50", CurrencyType.Vorazir, 0, 50, "vorazir:50", "vorazir:50")]
    [InlineData("item:145", CurrencyType.Item, 145, 1, "item:145x1", "item:145")]
    [InlineData("item:145x3", CurrencyType.Item, 145, 3, "item:145x3", "item:145")]
    [InlineData("item:145(Attack,1.5)x2", CurrencyType.Item, 145, 2, "item:145(Attack,1.5)x2", "item:145(Attack,1.5)")]
    [InlineData("item:145(Attack,1.5)", CurrencyType.Item, 145, 0, "item:145(Attack,1.5)x0", "item:145(Attack,1.5)")]
    [InlineData("character:12", CurrencyType.Character, 12, 1, "character:12x1", "character:12")]
    [InlineData("roomId:7", CurrencyType.RoomId, 7, 1, "roomId:7x1", "roomId:7")]
    [InlineData("situation:5", CurrencyType.Situation, 0, 5, "situation:5", "situation:5")]
    [InlineData("shiphp:5", CurrencyType.Item, 0, 5, "item:5", "item:5")]
    [InlineData("item:axb", CurrencyType.Item, 0, 0, "item:0", "item:0")]
    public void Entries_are_read_and_written(string text, CurrencyType type, int id, int quantity, string withQuantity,
        string without)
    {
        var entry = new QVResourceGroup();
        entry.ParseRewardString(text);
        Assert.Equal((type, id, quantity), (entry.resourceType, entry.resourceId, entry.quantity));
        Assert.Equal(withQuantity, entry.ConvertCurrencyTypeToStringFormat());
        Assert.Equal(without, entry.ConvertCurrencyTypeToStringFormat(showQuantity: false));
        Assert.Equal(withQuantity[(withQuantity.IndexOf(':', StringComparison.Ordinal) + 1)..],
            new QVResourceGroup(entry).ConvertCurrencyTypeToStringFormat(returnTypeString: false));
    }

    [Theory]
    [InlineData("gas:100|item:12x3|", false, '|', "gas:2x100 item:12x3")]
    [InlineData("gas:0,item:12", false, ',', "item:12x1")]
    [InlineData("gas:0,item:12", true, ',', "gas:2x0 item:12x1")]
    [InlineData(" ", true, '|', "")]
    public void A_list_of_rewards_is_split_at_its_separators(string text, bool includeZero, char separator,
        string entries) =>
            Assert.Equal(entries, string.Join(' ', SharedManager.ParseRewardStrings(text, includeZero, separator)
                .Select(static e => e.ConvertCurrencyTypeToStringFormat())));

    [Fact]
    public void Achievements_already_earned_are_no_longer_a_reward()
    {
        CurrentPlayer.Instance = new Achiever();
        var rewards = SharedManager.ParseRewardStrings("achievement:1|achievement:2|gas:5");
        Assert.Equal([CurrencyType.Achievement, CurrencyType.Gas], rewards.Select(static r => r.resourceType));
        Assert.Equal(5, rewards.GetResourceGroupByType(CurrencyType.Gas));
    }

    [Fact]
    public void Rewards_have_readable_names()
    {
        Assert.Equal("Item 12", new QVResourceGroup(CurrencyType.Item, 1, 12).GetRewardName());
        Assert.Equal("Unknown Item", new QVResourceGroup(CurrencyType.Item, 1, 99).GetRewardName());
        Assert.Equal("Items", new QVResourceGroup(CurrencyType.Item, 1, 0).GetRewardName());
        Assert.Equal("", new QVResourceGroup(CurrencyType.Mission, 1, 3).ConvertCurrencyTypeToStringFormat());
        Assert.Equal("Acquire 30,000 Gas using 2 Vorazir?",
            QVResourceGroup.GetRewardVorazirCostString(30_000.ToGasObject(), 2.ToVorazirObject()));
        Assert.Equal("7 Minerals",
            7.ToMineralObject() is var minerals ? minerals.AsLocalizedString(minerals.GetFormatString()) : "");
        Assert.Null(new QVResourceGroup(CurrencyType.Item, 1, 99).GetDescriptionForReward());
        Assert.Equal(Color.White, new QVResourceGroup(CurrencyType.Gas, 1, 2).GetRarityColor());
    }

    private sealed class Achiever : CurrentPlayer
    {
        public override bool HasEarned(int achievementDesignId) => achievementDesignId == 1;
    }
}
