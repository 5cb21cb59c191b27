using System.Globalization;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public class TextTests
{
    [Theory]
    [InlineData("", "d41d8cd98f00b204e9800998ecf8427e")]
    [InlineData("Zoë", "fb44af73417cf03c023d098e7f07c114")]
    public void A_text_has_an_MD5_digest(string text, string expected) => Assert.Equal(expected, text.Md5Sum());

    [Fact]
    public void Checksums_end_with_the_salt()
    {
        using var game = new TestGame();
        Assert.Equal(10, Configuration.OskChecksum.Length);
        Assert.Equal(("12" + Configuration.OskChecksum).Md5Sum(), "12".OskwellEncryptString());
    }

    [Theory]
    [InlineData("a-b-b", "b", "c", "a-c-b")]
    [InlineData("abc", "x", "y", "abc")]
    public void Only_the_first_match_is_replaced(string text, string search, string replace, string expected) =>
        Assert.Equal(expected, text.ReplaceFirst(search, replace));

    [Fact]
    public void Enum_members_have_readable_names()
    {
        using var game = new TestGame();
        Label.Translator = key => "*" + key;
        Assert.Equal("None", ItemSubType.RerollBonusStats.ToReadableString());
        Assert.Equal("Prize", ItemSubType.CrewDraw.ToReadableString());
        Assert.Equal("Constructor", CraftAttackType.Spawner.ToReadableString());
        Assert.Equal("Booster", CraftAttackType.Buffer.ToReadableString());
        Assert.Equal("77", ((MissileEffect)77).ToReadableString());
        Assert.Equal("*RST", EnhancementType.FireResistance.ToShortString());
        Assert.Equal("*ABL", EnhancementType.Cloak.ToShortString());
        foreach (var ability in Enum.GetValues<SpecialAbilityType>()) Assert.StartsWith("*", ability.ToNameString());
    }

    [Theory]
    [InlineData("Caja de munición", "MUNICION", 8, 8)]
    [InlineData("Caja de munición", "ñ", 10, 1)]
    [InlineData("Moño", "Mono", 0, 4)]
    [InlineData("弾薬", "薬", 1, 1)]
    [InlineData("Ammo", "", 0, 0)]
    public void Search_ignores_accents(string text, string typed, int at, int length) =>
        Assert.Equal((at, length), (text.Find(typed, out var found), found));

    [Theory]
    [InlineData("en-US", "5 December 2026", "December 2026")]
    [InlineData("pl-PL", "5 grudnia 2026", "December 2026")]
    [InlineData("th-TH", "5 ธันวาคม ค.ศ. 2026", "December 2026")]
    [InlineData("ja-JP", "2026年12月5日", "2026年12月")]
    [InlineData("zh-CN", "2026年12月5日", "2026年12月")]
    [InlineData("ko-KR", "2026년 12월 5일", "2026년 12월")]
    public void Dates_are_written_as_is_usual_in_the_language(string culture, string day, string month)
    {
        using var game = new TestGame();
        LocalizationStringExtension.NumberCulture = CultureInfo.GetCultureInfo(culture);
        var date = new DateTime(2026, 12, 5);
        Assert.Equal((day, month), (date.ToMonthText(withDay: true), date.ToMonthText()));
    }

    [Fact]
    public void Enum_members_have_colours()
    {
        Assert.Equal(Color.White, AllianceMembership.Ensign.MembershipColor());
        Assert.Equal(ColorHelper.GetColor(ColorHelper.ColorPresets.Epic), AllianceMembership.Major.MembershipColor());
        Assert.Equal(new Color(0.3f, 0.3f, 0.3f), Rarity.None.RarityColor());
        Assert.Equal(Enum.GetValues<ColorHelper.ColorPresets>().Length, ColorHelper.colorPresets.Count);
    }

    [Fact]
    public void Files_in_use_count_as_locked()
    {
        var path = Path.GetTempFileName();
        using (File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.True(new FileInfo(path).IsLocked());
        Assert.False(new FileInfo(path).IsLocked());
        File.Delete(path);
    }
}
