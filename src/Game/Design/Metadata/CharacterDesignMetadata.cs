namespace Quorvane.Game;

public partial class CharacterDesignMetadata : QVJsonObject;
