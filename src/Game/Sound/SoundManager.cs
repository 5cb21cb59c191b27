using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Plays the game's sounds and music by file name. An unknown name plays nothing.</summary>
public sealed partial class SoundManager : SingletonManager<SoundManager>
{
    private const int IdleSources = 5;
    private const double Fade = 2;

    /// <summary>The catalogue may have such files. The game never plays them.</summary>
    private const string Unplayable = ".caf";

    private readonly Dictionary<(string Folder, string Key), SoundClip> clips = [];

    /// <summary>A client that only checks battles makes no sound.</summary>
    private static bool IsSilent => Configuration.IsBattleVerificationUser;

    private static float Volume => Preferences.Current.GetFloat("SoundVolume", 1);

    /// <param name="pos">Where the sound is. Without a place, a global sound is as near as any can be.</param>
    /// <param name="isGlobal">The sound is equally loud everywhere.</param>
    /// <param name="startTime">The seconds until the sound begins.</param>
    /// <param name="endTime">The seconds for which it is heard; 0 for the whole sound.</param>
    /// <returns>The source, to stop a sound that loops; null if nothing is played.</returns>
    public SoundSource? PlaySound(string fileKey, Vector3 pos = default, float volMod = 1, bool loop = false,
        bool isGlobal = true, float startTime = 0, float endTime = 0)
    {
        if (IsSilent || Volume <= 0 || Clip("sounds", fileKey) is not { } clip) return null;
        var source =
            SoundPlayer.Current.Play(clip, volMod * Volume, loop, isGlobal && pos == default ? null : pos, isGlobal);
        if (startTime > 0) source.Play(startTime);
        if (endTime > 0) source.StopAt(Clock.Current.RealNow + startTime + endTime);
        return source;
    }

    public SoundSource? PlaySound(int fileId, Vector3 pos = default, float volMod = 1, bool loop = false,
        bool isGlobal = true) =>
            Designs.Find<QVFile>(fileId) is { } file ? PlaySound(file.Filename, pos, volMod, loop, isGlobal) : null;

    /// <summary>Cross-fades from the piece that is playing.</summary>
    public void PlayMusic(string fileKey, float volumeFactor = 1, float transitionOverride = 0)
    {
        if (!IsSilent && Clip("music", fileKey) is { } piece)
            SoundPlayer.Current.PlayMusic(piece, Preferences.Current.GetFloat("MusicVolume", 1) * volumeFactor,
                transitionOverride > 0 ? transitionOverride : Fade);
    }

    public void StopMusic() => SoundPlayer.Current.StopMusic(Fade);

    /// <summary>Follows the slider of the settings.</summary>
    public void SetCurrentMusicSourceVolume(float volume) => SoundPlayer.Current.MusicVolume = volume;

    /// <summary>One piece a frame, so that none of them holds up the scene that begins with it.</summary>
    public void PreloadMusicAssets()
    {
        if (!IsSilent) Run(Each());

        IEnumerator<Wait> Each()
        {
            string[] pieces =
            [
                "LoadingChristmas", "IntroShipSelection", "MainSceneChristmas", "Searching",
                "Battle", "BattleDanger", "BattleMission", "Win", "Loose", "Story", "GameShow", "CheerfulAmbient",
            ];
            foreach (var piece in pieces)
            {
                PreloadMusic(piece);
                yield return Wait.Frame;
            }
        }
    }

    /// <summary>Reads a piece from the disk.</summary>
    public void PreloadMusic(string fileKey) => Clip("music", fileKey)?.Load();

    public void ResetSoundMemoryPool() => SoundPlayer.Current.TrimIdle(IdleSources);

    /// <summary>Files that ship with the game first, then those that the catalogue names and the device has.</summary>
    private SoundClip? Clip(string folder, string key)
    {
        if (clips.TryGetValue((folder, key), out var known) && !known.IsDestroyed) return known;
        var name = Path.HasExtension(key) ? key : key + ".ogg";
        var shipped = SafeFile.Inside(Path.Combine(AppFiles.Folder(Path.Combine("content", "builtin")), folder), name);
        var read = File.Exists(shipped) ? () => File.ReadAllBytes(shipped) : ReadFromCatalog(key);
        // A missing sound isn't noted, since a file of the catalogue may still come.
        if (read == null) return null;
        var clip = new SoundClip(key, read);
        clips[(folder, key)] = clip;
        return clip;
    }

    /// <summary>
    /// From memory if the sound is held there, even if its file hasn't arrived; otherwise from the file.
    /// </summary>
    private static Func<byte[]>? ReadFromCatalog(string key)
    {
        var entry = DesignTables.Files.All.FirstOrDefault(file => file.Filename == key);
        if (entry == null || entry.FileExtension == Unplayable) return null;
        if (entry is { InMemory: true, ByteData: { } held }) return () => held;
        return entry.DoesFileExist() && entry.PathOnDevice is { } path ? () => File.ReadAllBytes(path) : null;
    }
}
