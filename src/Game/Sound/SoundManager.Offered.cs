using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Offered, and not used by the game itself.</summary>
public partial class SoundManager
{
    public void SetNewMusicSourceVolume(float volume) => SoundPlayer.Current.StandbyVolume = volume;
    public void ResetMusicSources() => SoundPlayer.Current.ResetMusic();

    /// <summary>Reads a sound as <see cref="PreloadMusic"/> does a piece.</summary>
    public void PreloadSound(QVFile file) => _ = Clip("sounds", file.Filename)?.IsLoaded;

    public void PreloadSoundsByFiles(IEnumerable<QVFile> files)
    {
        foreach (var file in files) PreloadSound(file);
    }

    public SceneObject? GetAvailableSound() => IsSilent ? null : SoundPlayer.Current.IdleSource().Object;
}
