/*
 * Classifies messages. System.Text.Json writes the names, so renaming a member changes the JSON.
 */
using System.Text.Json.Serialization;

namespace Quorvane.Game;

[JsonConverter(typeof(JsonStringEnumConverter))]
public enum MessageType
{
    Public, Private, System, Alliance, Moments, Market, Catalog, Battle, Tournament, Mission, Task, Global, NoviceTask,
}
