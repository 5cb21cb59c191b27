/*
 * Plays the built-in sounds and keeps a clip for each key, so the disk is searched only when a key
 * is first used. A key without a file is kept as null and stays silent from then on, even if the
 * file appears later.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Plays the game's sounds by file name.</summary>
public sealed partial class SoundManager : SingletonManager<SoundManager>
{
    private readonly Dictionary<string, SoundClip?> clips = [];

    public void PlaySound(string fileKey, Vector3 pos = default, float volMod = 1, bool loop = false, bool isGlobal = true, float startTime = 0, float endTime = 0)
    {
        if (!clips.TryGetValue(fileKey, out var clip)) clips[fileKey] = clip = BuiltIn(fileKey);
        if (clip != null) SoundPlayer.Current.Play(clip, volMod, loop, isGlobal ? null : pos);
    }

    private static SoundClip? BuiltIn(string fileKey)
    {
        // Only the last part of the key counts: "ui/click.wav" is looked up as "click.wav".
        var file = Path.Combine(AppFiles.Folder(Path.Combine("content", "builtin", "sounds")), Path.GetFileName(fileKey));
        return File.Exists(file) ? new SoundClip(fileKey, () => File.ReadAllBytes(file)) : null;
    }
}
