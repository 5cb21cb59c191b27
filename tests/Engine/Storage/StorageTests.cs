using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class StorageTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Choices_outlive_the_session_and_only_the_owner_can_read_credentials()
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
            Assert.Equal((int.MinValue, 0.1f, "Ärger \"x\"", 7),
                (Preferences.Current.GetInt("$low"), Preferences.Current.GetFloat("volume"),
                    Preferences.Current.GetString("name"), Preferences.Current.GetInt("gone", 7)));
            Assert.Equal("secret", Preferences.Credentials.GetString("userKey"));
            // Including the lock file: anybody who can open it can lock it.
            foreach (var file in Directory.GetFiles(Path.Combine(folder, "a"), "credentials.*"))
                if (!OperatingSystem.IsWindows())
                    Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
            DataFolder.Path = Path.Combine(folder, "unused");
        }
    }

    /// <summary>The key to the player's ship. A program that locks one of the files for a while does no harm.</summary>
    [Theory]
    [InlineData("{", null, "secret")]
    [InlineData("", null, "secret")]
    [InlineData("{}", null, "secret")]
    [InlineData("none", null, "secret")]
    [InlineData("one letter", null, "secret")]
    [InlineData(null, "one letter", "secret")]
    [InlineData(null, "none", "secret")]
    [InlineData("held", "{", "secret")]
    [InlineData("{", "held", "secret")]
    [InlineData("{", "", "new")]
    [InlineData("one letter", "none", "new")]
    [InlineData("""{"userKey":"by hand"}""", null, "by hand")]
    public void A_key_is_lost_only_with_its_copy(string? first, string? second, string kept)
    {
        var file = Path.Combine(folder, "a", "credentials.json");
        string[] files = [file, file + ".copy"];
        Play(static () => Preferences.Credentials.SetString("userKey", "secret"));
        var held = files.Zip([first, second], Tear).ToList();
        Play(() =>
        {
            Assert.Equal(kept == "new", Preferences.Credentials.IsLost);
            if (!Preferences.Credentials.HasKey("userKey")) Preferences.Credentials.SetString("userKey", "new");
        });
        held.ForEach(static file => file?.Dispose());
        Play(() => Assert.Equal(kept, Preferences.Credentials.GetString("userKey")));
        Assert.Equal(File.ReadAllText(files[0]), File.ReadAllText(files[1]));
        if (first == "{" && second != "held") Assert.Equal("{", File.ReadAllText(files[0] + ".damaged"));

        void Play(Action step)
        {
            using var game = new TestGame();
            DataFolder.Path = Path.Combine(folder, "a");
            step();
            DataFolder.Path = Path.Combine(folder, "unused");
        }

        static FileStream? Tear(string file, string? how)
        {
            if (how == "held") return new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            if (how == "none") File.Delete(file);
            else if (how == "one letter") File.WriteAllText(file, File.ReadAllText(file).Replace('s', 'S'));
            else if (how != null) File.WriteAllText(file, how);
            return null;
        }
    }

    /// <summary>Each on its own server: the key to a ship there is the only one.</summary>
    [Fact]
    public void Two_games_at_once_keep_each_others_secrets()
    {
        using (var first = new TestGame())
        using (var second = new TestGame())
        {
            foreach (var (game, key) in ((TestGame, string)[])[(first, "one"), (second, "two")])
            {
                using var turn = game.Session.Use();
                DataFolder.Path = folder;
                Preferences.Credentials.SetString(key, "secret");
            }
        }
        using (new TestGame())
        {
            DataFolder.Path = folder;
            Assert.Equal(["one", "two"], Preferences.Credentials.Keys.Order());
        }
    }

    /// <summary>A server sends them, and they are read at each start. An earlier version may have kept one.</summary>
    [Fact]
    public void Secrets_too_long_to_read_at_each_start_arent_kept()
    {
        var (file, token) = (Path.Combine(folder, "credentials.json"), new string('a', 1_000_000));
        File.WriteAllText(file, $$"""{"userKey":"secret","refreshToken":"{{token}}"}""");
        using (new TestGame())
        {
            DataFolder.Path = folder;
            Preferences.Credentials.SetString("userKey", token);
            Preferences.Credentials.Save();
            Assert.Equal(("secret", ""),
                (Preferences.Credentials.GetString("userKey"), Preferences.Credentials.GetString("refreshToken")));
            Assert.InRange(new FileInfo(file).Length, 1, 200);
        }
    }

    /// <summary>If a player starts the game twice, both write the same choices and tables.</summary>
    [Fact]
    public void Two_games_that_write_one_file_leave_it_intact()
    {
        // Windows lets nobody replace a file that is being read.
        if (OperatingSystem.IsWindows()) return;
        var file = Path.Combine(folder, "preferences.json");
        string[] texts = [new('a', 10), new('b', 1_000_000)];
        SafeFile.Write(file, texts[0]);
        Parallel.For(0, 200, i =>
        {
            SafeFile.Write(file, texts[i % texts.Length]);
            Assert.Contains(File.ReadAllText(file), texts);
        });
        Assert.Equal([file], Directory.GetFiles(folder));
    }

    [Theory]
    [InlineData("a.png", true)]
    [InlineData("sub/a.png", true)]
    [InlineData("../a.png", false)]
    [InlineData("sub\\..\\..\\a", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("C:\\a", false)]
    [InlineData("", false)]
    public void Names_from_outside_stay_in_their_folder(string name, bool stays) =>
        Assert.Equal(stays, SafeFile.Inside(folder, name) != null);
}
