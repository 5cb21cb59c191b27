using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// One picture of the game: a rectangle in a file of the asset catalogue, counted from its upper left.
/// </summary>
[XmlName("Sprite")]
public partial class SpriteDesign : QVObject
{
    private QVFile? file;
    private IEnumerable<QVFile>? catalog;

    public int SpriteId { get; set; }
    public int ImageFileId { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int Width { get; set; }
    public int Height { get; set; }
    public string SpriteKey { get; set; } = "";

    public SpriteDesign() { }

    /// <summary>Makes a stand-in for a sprite that isn't in the tables, with a picture that every game has.</summary>
    public SpriteDesign(int spriteId)
    {
        SpriteId = spriteId;
        SpriteKey = Unknown.Name("Image");
        ImageFileId = 1537;
        X = 617;
        Y = 136;
        Width = 15;
        Height = 19;
    }

    public QVFile? ImageQvFile
    {
        get
        {
            if (!ReferenceEquals(catalog, Designs.All<QVFile>()))
            {
                catalog = Designs.All<QVFile>();
                file = null;
            }
            file ??= Designs.Find<QVFile>(ImageFileId);
            if (file == null && ImageFileId != 0) Log.Error(
                $"The sprite {SpriteId} \"{SpriteKey}\" is in file {ImageFileId}, which the catalogue doesn't have.");
            return file;
        }
    }

    public static SpriteDesign? ByKey(string key) => SpriteKeys.Find(key);
}
