using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class StorageTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void ChoicesOutliveTheSessionAndCredentialsAreTheOwnersAlone()
    {
        using (new TestGame())
        {
            DataFolder.Path = Path.Combine(folder, "a");
            Preferences.Current.SetInt("$low", int.MinValue);
            Preferences.Current.SetFloat("volume", 0.1f);
            Preferences.Current.SetString("name", "Ärger \"x\"");
            Preferences.Current.SetInt("gone", 1);
            Preferences.Current.DeleteKey("gone");
            Preferences.Credentials.SetString("userKey", "secret");
            DataFolder.Path = Path.Combine(folder, "unused");
        }
        using (new TestGame())
        {
            DataFolder.Path = Path.Combine(folder, "a");
            Assert.Equal((int.MinValue, 0.1f, "Ärger \"x\"", 7), (Preferences.Current.GetInt("$low"), Preferences.Current.GetFloat("volume"),
                Preferences.Current.GetString("name"), Preferences.Current.GetInt("gone", 7)));
            Assert.Equal("secret", Preferences.Credentials.GetString("userKey"));
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(folder, "a", "credentials.json")));
            DataFolder.Path = Path.Combine(folder, "unused");
        }
    }

    /// <summary>Another program that reads the file just then must not cost the player the key to the ship.</summary>
    [Theory]
    [InlineData(true, "secret")]
    [InlineData(false, "new")]
    public void OnlyAFileThatIsBrokenBeginsAnew(bool isHeld, string kept)
    {
        var file = Path.Combine(folder, "a", "credentials.json");
        void Play(Action step)
        {
            using var game = new TestGame();
            DataFolder.Path = Path.Combine(folder, "a");
            step();
            DataFolder.Path = Path.Combine(folder, "unused");
        }
        Play(() => Preferences.Credentials.SetString("userKey", "secret"));
        if (!isHeld) File.WriteAllText(file, "{");
        using (isHeld ? new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null) Play(() => Preferences.Credentials.SetString("userKey", "new"));
        Play(() => Assert.Equal(kept, Preferences.Credentials.GetString("userKey")));
    }

    [Theory]
    [InlineData("a.png", true)]
    [InlineData("sub/a.png", true)]
    [InlineData("../a.png", false)]
    [InlineData("sub\\..\\..\\a", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("C:\\a", false)]
    [InlineData("", false)]
    public void NamesFromOutsideStayInTheirFolder(string name, bool stays) => Assert.Equal(stays, SafeFile.Inside(folder, name) != null);
}
