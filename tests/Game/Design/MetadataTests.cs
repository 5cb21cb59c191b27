using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class MetadataTests
{
    [Fact]
    public void Missing_values_keep_their_defaults()
    {
        var missile = new MissileDesign { MetadataString = "" }.Metadata!;
        Assert.Equal((Color.White, Color.White, false),
            (missile.LaunchTintColor, missile.HitTintColor, missile.DisableFiring));
        Assert.Equal(100, QVJsonObject.Create<RewardDesignMetadata>("{}")!.ImagePaddingPercent);
        Assert.Equal(CharacterDeathType.Explode,
            QVJsonObject.Create<CharacterDesignMetadata>("{\"HideOnDeath\":true}")!.CharacterDeathType);
        Assert.Equal(Color.White, QVJsonObject.Create<MarkerMetadata>("{}")!.TitleTextColor);
    }

    [Theory]
    [InlineData("255,0,51", 1, 0, 0.2f)]
    [InlineData("255,x,0", 1, 0, 0)]
    public void An_items_colour_is_read_from_three_numbers(string text, float red, float green, float blue) =>
        Assert.Equal(new Color(red, green, blue),
            QVJsonObject.Create<ItemDesignMetadata>($"{{\"MetaColor\":\"{text}\"}}")!.MetaColor);

    [Theory]
    [InlineData("{\"MetaColor\":\"255,0\"}")]
    [InlineData("{\"MetaSkinType\":\"many\"}")]
    [InlineData("{")]
    public void Unreadable_metadata_counts_as_none(string text) =>
        Assert.Null(QVJsonObject.Create<ItemDesignMetadata>(text));

    [Theory]
    [InlineData("#FF0000", 1)]
    [InlineData("nothing", 0)]
    [InlineData(null, 0)]
    public void A_charging_colour_is_read_if_it_is_valid(string? text, float red) =>
        Assert.Equal(red, new RoomDesignMetadata { ChargingColorString = text }.ChargingColor.R);

    [Theory]
    [InlineData("12, 13,14", "12 13 14")]
    [InlineData("12,b", "")]
    [InlineData(null, "")]
    public void A_challenges_ships_are_read_unless_one_is_invalid(string? text, string ids) =>
        Assert.Equal(ids, string.Join(' ', new ChallengeDesignMetadata { ShipDesignIds = text }.ShipDesignIdsList));

    [Theory]
    [InlineData("", "2016-01-06T00:00:00", "\"\"")]
    [InlineData("soon", "2016-01-06T00:00:00", "\"\"")]
    [InlineData("2026-03-05T14:07:09.5", "2026-03-05T14:07:09", "\"2026-03-05T14:07:09\"")]
    public void An_unreadable_skin_date_counts_as_none(string text, string date, string written)
    {
        var skin = QVJsonObject.Create<SkinMetadata>($"{{\"CreationDate\":\"{text}\",\"FlightTintColor\":\"1,2,3\"}}")!;
        Assert.Equal(DateTime.Parse(date, null), skin.CreationDate);
        var json = JsonSerializer.Serialize(skin, Json.Lenient);
        Assert.Contains("\"CreationDate\":" + written, json, StringComparison.Ordinal);
        Assert.Contains("\"FlightTintColor\":\"1,2,3\"", json, StringComparison.Ordinal);
    }
}
