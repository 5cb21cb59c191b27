/*
 * Takes the place of a sound output and plays nothing. Load wraps the name in a Sound, whose Play
 * adds a Voice to the shared list, and Take turns that list into entries for one picture and
 * empties it. A sound is therefore credited to the picture of the next Take.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Films;

/// <summary>Loudspeakers that write down what is played, and how loud.</summary>
internal sealed class Ear : ISoundDevice
{
    private const float MinVolume = 0.05f;

    private readonly List<Voice> heard = [];

    /// <summary>
    /// Sounds that have begun since the last picture, each once. Music belongs to the film, not to its scenes.
    /// </summary>
    public IEnumerable<Film.Sound> Take(int picture)
    {
        // A sound begun twice, at 0.2 and 0.5, becomes one entry at 0.5. ToList has to come before
        // Clear, or the query would later read an emptied list.
        var sounds = heard.Where(static voice => voice.Volume >= MinVolume
            && voice.Name.EndsWith(".ogg", StringComparison.Ordinal))
            .GroupBy(static voice => voice.Name)
            .Select(same => new Film.Sound(picture, same.Key, MathF.Round(same.Max(static voice => voice.Volume), 2)))
            .ToList();
        heard.Clear();
        return sounds;
    }

    public Task<IDeviceSound?> Load(byte[] file, string name) =>
        Task.FromResult<IDeviceSound?>(new Sound(this, name));

    public bool IsMuted { get; set; }
    public void Update() { }
    public void Dispose() { }

    private sealed record Sound(Ear Ear, string Name) : IDeviceSound
    {
        /// <summary>
        /// Whatever the file holds, a voice counts as playing for one second of real time, even if
        /// it should loop.
        /// </summary>
        public double Length => 1;

        public IDeviceVoice Play(bool loops)
        {
            var voice = new Voice(Name, Clock.Current.RealNow + Length);
            Ear.heard.Add(voice);
            return voice;
        }

        public void Dispose() { }
    }

    private sealed class Voice(string name, double end) : IDeviceVoice
    {
        public string Name => name;
        public float Volume { get; private set; }
        public bool IsPlaying => Clock.Current.RealNow < end;
        /// <summary>
        /// Keeps the loudest volume set so far, so fading out before Take changes nothing. A voice
        /// whose volume is never set stays at 0 and is dropped.
        /// </summary>
        public void Set(float volume, float pan) => Volume = Math.Max(Volume, volume);
        public void Pause(bool paused) { }
        public void Stop() { }
    }
}
