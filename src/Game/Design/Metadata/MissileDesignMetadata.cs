namespace Quorvane.Game;

public partial class MissileDesignMetadata : QVJsonObject;
