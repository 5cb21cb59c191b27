/*
 * Passes music settings on to the current SoundPlayer and loads sound clips ahead of their use.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class SoundManager
{
    public void SetNewMusicSourceVolume(float volume) => SoundPlayer.Current.StandbyVolume = volume;
    public void ResetMusicSources() => SoundPlayer.Current.ResetMusic();

    /// <summary>
    /// A file for which Clip gives null is skipped.
    /// </summary>
    public void PreloadSound(QVFile file) => Clip("sounds", file.Filename)?.Load();

    public void PreloadSoundsByFiles(IEnumerable<QVFile> files)
    {
        foreach (var file in files) PreloadSound(file);
    }

    /// <summary>
    /// Asks for no idle source while silent.
    /// </summary>
    public SceneObject? GetAvailableSound() => IsSilent ? null : SoundPlayer.Current.IdleSource().Object;
}
