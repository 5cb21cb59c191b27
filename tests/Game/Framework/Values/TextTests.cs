using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public class TextTests
{
    [Theory]
    [InlineData("", "d41d8cd98f00b204e9800998ecf8427e")]
    [InlineData("Zoë", "fb44af73417cf03c023d098e7f07c114")]
    public void Digests(string text, string expected) => Assert.Equal(expected, text.Md5Sum());

    [Fact]
    public void ChecksumsEndWithTheSalt()
    {
        using var game = new TestGame();
        Assert.Equal(10, Configuration.OskChecksum.Length);
        Assert.Equal(("12" + Configuration.OskChecksum).Md5Sum(), "12".OskwellEncryptString());
    }

    [Theory]
    [InlineData("a-b-b", "b", "c", "a-c-b")]
    [InlineData("abc", "x", "y", "abc")]
    public void OnlyTheFirst(string text, string search, string replace, string expected) => Assert.Equal(expected, text.ReplaceFirst(search, replace));

    [Fact]
    public void NamesOfMembers()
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

    [Fact]
    public void ColoursOfMembers()
    {
        Assert.Equal(Color.White, AllianceMembership.Ensign.MembershipColor());
        Assert.Equal(ColorHelper.GetColor(ColorHelper.ColorPresets.Epic), AllianceMembership.Major.MembershipColor());
        Assert.Equal(new Color(0.3f, 0.3f, 0.3f), Rarity.None.RarityColor());
        Assert.Equal(Enum.GetValues<ColorHelper.ColorPresets>().Length, ColorHelper.colorPresets.Count);
    }

    [Fact]
    public void FilesInUse()
    {
        var path = Path.GetTempFileName();
        using (File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.True(new FileInfo(path).IsLocked());
        Assert.False(new FileInfo(path).IsLocked());
        File.Delete(path);
    }
}
