/*
 * Gives the request and response records one common base over Jsonable.
 */
namespace Quorvane.Game;

public abstract class BaseApi : Jsonable;
