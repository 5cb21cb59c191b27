/*
 * Finds the checkout by climbing from the program's own folder, then saves effects, speech and
 * songs in that order. One argument filters all three.
 */
using Quorvane.Sounds;

// Renders every sound and song again, or only those whose name
// contains the argument. Needs oggenc (Debian: vorbis-tools).
string root = AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(root, "Quorvane.slnx")))
    root = Path.GetDirectoryName(root)
        ?? throw new DirectoryNotFoundException("Run this from a checkout of Quorvane.");

string wanted = args.ElementAtOrDefault(0) ?? "";
// Case counts: "laser" also picks laserHit, but not crewLaser.
bool Wanted(string name) => name.Contains(wanted, StringComparison.Ordinal);

foreach (var (name, voices) in Effects.All.Where(effect => Wanted(effect.Name)))
{
    string file = Path.Combine(root, "content", "builtin", "sounds", name + ".ogg");
    Track.Save(file, Track.Effect(voices), Effects.Loudness(name));
}
foreach (var (name, voices) in Babble.All.Where(line => Wanted(line.Name)))
    Track.Save(Path.Combine(root, "content", "world", "speech", name + ".ogg"), Track.Effect(voices), 0.08f);
// Songs can render side by side because each Render fills stages of its own and each song has its
// own file.
Parallel.ForEach(Songs.All.Where(song => Wanted(song.Name)), new ParallelOptions { MaxDegreeOfParallelism = 4 }, song =>
    Track.Save(Path.Combine(root, "content", "builtin", "music", song.Name + ".ogg"), song.Render()));
