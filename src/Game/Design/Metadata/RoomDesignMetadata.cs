namespace Quorvane.Game;

public partial class RoomDesignMetadata : QVJsonObject;
