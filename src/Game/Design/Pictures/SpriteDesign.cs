using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One picture of the game: a rectangle in a file of the asset catalogue, counted from its upper left.</summary>
[XmlName("Sprite")]
public partial class SpriteDesign : QVObject
{
    private QVFile? file;

    public int SpriteId { get; set; }
    public int ImageFileId { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int Width { get; set; }
    public int Height { get; set; }
    public string SpriteKey { get; set; } = "";

    [NotXml] public QVFile? ImageQvFile => file ??= Designs.Find<QVFile>(ImageFileId);

    /// <summary>None while the picture isn't on the device.</summary>
    [NotXml] public Sprite? EngineSprite => Later.Answer<Sprite?>();

    public static SpriteDesign? ByKey(string key) => Later.Answer<SpriteDesign?>();
}
