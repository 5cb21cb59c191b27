using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class CacheTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Versions_are_forgotten_for_this_server_only()
    {
        SharedManager.SaveDesignVersionPlayerPref("ItemDesignVersion", 7);
        SharedManager.SaveDesignVersionPlayerPref("ServerSettingVersion", 8);
        Preferences.Current.SetInt("ElsewhereItemDesignVersion", 9);
        Assert.Equal(7, DesignTables.ItemDesigns.StoredVersion);
        SharedManager.ClearPlayerPrefVersionNumbers();
        Assert.Equal((0, 0, 9), (DesignTables.ItemDesigns.StoredVersion,
            Preferences.Current.GetInt(Configuration.Cache + "ServerSettingVersion", 5),
            Preferences.Current.GetInt("ElsewhereItemDesignVersion")));
    }

    /// <summary>
    /// Otherwise others' tables would apply at home, where the game reports the versions that it has.
    /// </summary>
    [Theory]
    [InlineData("https://192.168.1.5:4747/1#AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA")]
    [InlineData("https://game.example.org")]
    [InlineData("https://[2001:db8::1]:4747/alice")]
    [InlineData("http://127.0.0.1:5000")]
    public void Data_from_another_server_is_used_only_there(string line)
    {
        Preferences.Current.SetString("LastServerLanguage", "de");
        Preferences.Current.SetString("CurrentServerLanguage", "de");
        Assert.True(LocalizationManager.ClientLanguageMatch);
        ServerAddress.Join(line);
        Assert.False(LocalizationManager.ClientLanguageMatch);
        SharedManager.SaveDesignVersionPlayerPref("ItemDesignVersion", 7);
        DataFiles.Write("ItemDesigns", "<ItemDesigns />");
        NotificationController.SendNotification("Ready", "Ready", DateTime.MaxValue, NotificationType.Resource, 0);
        FeatureManager.enableRewardedVideoAds = false;
        FeatureManager.ApplyEngineRemoteSettings();
        var pictures = AssetFileManager.GetAssetRootPath;
        // Not every system allows these in names.
        Assert.Equal(-1, Path.GetFileName(pictures).IndexOfAny([.. "<>:\"/\\|?*"]));
        ServerAddress.Start = Task.CompletedTask;
        FeatureManager.SetEngineRemoteConfigDefaults();
        Assert.Equal((0, false, true), (DesignTables.ItemDesigns.StoredVersion, Directory.Exists(DataFiles.Folder),
            FeatureManager.enableRewardedVideoAds));
        Assert.NotEqual(pictures, AssetFileManager.GetAssetRootPath);
    }

    /// <summary>Any public server may have changed the tables that the player then used at home.</summary>
    [Fact]
    public void Data_that_earlier_versions_kept_for_all_servers_together_is_ignored()
    {
        Preferences.Current.SetInt("ProdItemDesignVersion", 7);
        SafeFile.Write(Path.Combine(DataFolder.Path, "Data", "Prod", "ItemDesigns.txt"), "<ItemDesigns />");
        Assert.Equal((0, false), (DesignTables.ItemDesigns.StoredVersion, DataFiles.Has("ItemDesigns")));
    }

    /// <summary>Calls go by https in any case. Under another name the player's ship would be out of reach.</summary>
    [Fact]
    public void A_server_has_one_name_however_its_address_is_typed() =>
        Assert.Single(new[] { "https://game.example.org", "http://game.example.org/", "https://Game.example.org:443" }
            .Select(static line =>
            {
                ServerAddress.Join(line);
                return ServerAddress.Own("userKey");
            }).Distinct());

    [Fact]
    public void Deleting_a_languages_files_deletes_no_others_and_none_outside_the_folder()
    {
        Assert.True(SharedManager.DeleteTempFiles(true));
        var folder = AssetFileManager.GetAssetRootPath;
        string[] paths = [Path.Combine(folder, "english.ogg"), Path.Combine(folder,
            "picture.png"), Path.Combine(folder, "unlisted"), Path.Combine(folder, "..", "outside")];
        foreach (var path in paths) SafeFile.Write(path, "x");
        DataFiles.Write("Settings", "<Setting />");
        DesignTables.Files.Update(new QVFile { Id = 1, AwsFilename = "english.ogg", IsLanguageSpecific = true });
        DesignTables.Files.Update(new QVFile { Id = 2, AwsFilename = "picture.png" });
        DesignTables.Files.Update(new QVFile { Id = 3, AwsFilename = "../outside", IsLanguageSpecific = true });

        Assert.True(SharedManager.DeleteTempFiles(true));
        Assert.False(DataFiles.Has("Settings"));
        Assert.Equal([false, true, true, true], paths.Select(File.Exists));
        Assert.True(SharedManager.DeleteAssetFiles(false));
        Assert.Equal([false, false, false, true], paths.Select(File.Exists));
    }
}
