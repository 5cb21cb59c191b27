using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

public sealed partial class SoundManager
{
    private static readonly TimeSpan SpeechTimeout = TimeSpan.FromSeconds(10);

    private GameTask? speaking;
    private SoundClip? speech;

    /// <summary>Plays the asset host's recording of a text, and stops the previous one.</summary>
    public void PlaySoundForText(string text, Vector3 pos = default, float volMod = 1, bool loop = false,
        bool isGlobal = true)
    {
        StopSpeech();
        if (!IsSilent && Volume > 0) speaking = Run(Speak(text, volMod, loop, isGlobal ? null : pos));
    }

    /// <summary>Ends the speech by its sound, not by its source: that may be playing something else by now.</summary>
    public void StopSpeech()
    {
        speaking?.Stop();
        speech.OrNull()?.Unload();
    }

    private IEnumerator<Wait> Speak(string text, float volMod, bool loop, Vector3? place)
    {
        var name = text.Md5Sum() + ".ogg";
        var url = $"{Configuration.AssetDownloadUrl}Speechify/{name}";
        // The recording isn't kept, since the host may have a new one tomorrow.
        var file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".ogg");
        using var transfer = FileTransfer.Start(url, file, SpeechTimeout);
        try
        {
            yield return Wait.Until(() => transfer.IsDone);
            if (transfer.Error is { } error)
            {
                Log.Warning($"Failed to play Speechify text from {Secrets.Mask(url)}\nError: {error}");
                yield break;
            }
            var sound = File.ReadAllBytes(file);
            speech = new SoundClip(name, () => sound);
            SoundPlayer.Current.Play(speech, volMod * Volume, loop, place);
        }
        finally
        {
            // The file must be deleted even when the speech is interrupted.
            File.Delete(file);
        }
    }
}
