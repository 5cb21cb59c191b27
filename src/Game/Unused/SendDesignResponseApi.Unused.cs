/*
 * Gives the base response a type of its own and adds no members.
 */
namespace Quorvane.Game;

public class SendDesignResponseApi : EngineToolResponseApi;
