namespace Quorvane.Server;

/// <summary>
/// Marks a method that lists what will happen by itself aboard:
/// <c>static IEnumerable&lt;Due&gt; Constructions(Ask ask)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class FallsDueAttribute : Attribute;
