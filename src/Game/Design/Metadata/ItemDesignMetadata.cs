namespace Quorvane.Game;

public partial class ItemDesignMetadata : QVJsonObject;
