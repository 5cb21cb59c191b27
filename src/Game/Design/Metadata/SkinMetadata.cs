namespace Quorvane.Game;

public partial class SkinMetadata : QVJsonObject;
