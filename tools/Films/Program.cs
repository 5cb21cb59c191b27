/*
 * Renders the shots into a temporary file of raw pictures while collecting their sounds, then
 * packs both into one film. The detour is needed because the film is constructed with the number
 * of pictures and the sounds, which are known only after the last shot. With a shot number it
 * stops after the stills and the list of sounds, and leaves the film file untouched.
 */
using System.Globalization;
using Quorvane;
using Quorvane.Engine;
using Quorvane.Films;
using Quorvane.Game;
using Quorvane.Window;

// Films the table of shots. Given the number of a shot, it saves only one picture for each half second, and lists the
// sounds.
string root = AppContext.BaseDirectory;
// Climbs from the program's folder to the one with the solution; above the root of the drive there
// is null, which ends the search with an exception.
while (!File.Exists(Path.Combine(root, "Quorvane.slnx")))
    root = Path.GetDirectoryName(root)
        ?? throw new DirectoryNotFoundException("Run this from a checkout of Quorvane.");
int? only = args is [var number] ? int.Parse(number, CultureInfo.InvariantCulture) : null;

using var session = new Session();
using var scope = session.Use();
using var window = new RaylibWindow("Quorvane", Studio.Width, Studio.Height);
using var world = new LookWorld();
var studio = new Studio(window, world);
string looked = Path.Combine(root, "out", "film");
Directory.CreateDirectory(looked);

var sounds = new List<Film.Sound>();
int count = 0;
// The file deletes itself when closed, even on the early return below.
using (var raw = new FileStream(Path.Combine(looked, "pictures.raw"), FileMode.Create, FileAccess.ReadWrite,
    FileShare.None, 1 << 20, FileOptions.DeleteOnClose))
{
    foreach (var (shot, index) in Shots.All.Select((shot, i) => (shot, i)))
    {
        // Skipped shots don't raise the count, so a single shot has its pictures numbered from 0.
        if (only != null && only != index + 1) continue;
        if (shot.Music != "") sounds.Add(new(count, shot.Music, IsMusic: true));
        // The count is that of pictures already written, which makes it the index of the next one.
        foreach (byte[] picture in studio.Take(shot, heard => sounds.AddRange(heard(count)), (at, game) =>
        {
            // At a rate of 30, for example, this saves pictures 0, 15 and 30.
            if (at % (Studio.Rate / 2) == 0)
                game.Save(window,
                    Path.Combine(looked, string.Create(CultureInfo.InvariantCulture, $"{index + 1}-{at:000}.png")),
                    waits: false);
        }))
        {
            raw.Write(picture);
            count++;
        }
    }
    window.FinishPictures();
    if (only != null)
    {
        foreach (var sound in sounds)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{sound.Picture:000} {sound.Name} {sound.Volume}"));
        return;
    }

    string file = Path.Combine(root, "content", "world", "films", "captains.film");
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    using var film = File.Create(file);
    // The packer must be closed before the film's length is read below, as closing writes the last
    // bytes.
    using (var packed = new Packer(film))
    {
        new Film(Studio.Width, Studio.Height, Studio.Rate, count, sounds).Write(packed);
        // After writing, the position is at the end, and CopyTo would find nothing to copy.
        raw.Position = 0;
        raw.CopyTo(packed, 1 << 20);
    }
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"{(double)count / Studio.Rate:0.0} s, {film.Length / 1e6:0.0} MB: {file}"));
}
