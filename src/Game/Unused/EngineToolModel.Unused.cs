/*
 * Adds nothing to BaseModel but a type of its own.
 */
namespace Quorvane.Game;

public class EngineToolModel : BaseModel;
