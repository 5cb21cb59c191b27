// Redraws all of the game's pictures: dotnet run --project tools/Pictures
using Quorvane.Pictures;

var root = new DirectoryInfo(AppContext.BaseDirectory);
while (root != null && !File.Exists(Path.Combine(root.FullName, "Quorvane.slnx"))) root = root.Parent;
var content = Path.Combine(root?.FullName ?? ".", "content");

Widgets.Draw(Path.Combine(content, "builtin"));
Icons.Draw(Path.Combine(content, "builtin"));
