using Quorvane.Pictures;

// Redraws every picture of the game, or only the sheets whose path contains the first argument. A second argument names
// a folder for contact sheets, on which each sprite is shown at 1:1 and at 4:1.
string root = AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(root, "Quorvane.slnx")))
    root = Path.GetDirectoryName(root)
        ?? throw new DirectoryNotFoundException("Run this from a checkout of Quorvane.");

string wanted = args.ElementAtOrDefault(0) ?? "";
foreach (var sheet in Catalog.Sheets(wanted))
{
    sheet.Save(Path.Combine(root, "content"));
    Console.WriteLine($"{sheet.Path}, sprites: {sheet.Sprites.Count()}");
    if (args.Length > 1)
        Contact.Save(sheet, args[1]);
}

foreach (var face in Catalog.Typefaces().Where(face => face.Path.Contains(wanted, StringComparison.Ordinal)))
{
    face.Save(root);
    Console.WriteLine($"{face.Path}, letters: {face.Count}");
    if (args.Length > 1)
        Contact.Save(face.Samples(), args[1]);
}

if (ProgramIcon.Path.Contains(wanted, StringComparison.Ordinal))
    File.WriteAllBytes(Path.Combine(root, ProgramIcon.Path), ProgramIcon.Write());

if (args.Length > 1)
    Contact.Save(CrewSheet.Parade(), args[1]);
