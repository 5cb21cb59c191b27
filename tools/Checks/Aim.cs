using System.Reflection;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>
/// A quality that the world must have, such as affordable prices: a short method that names whatever misses it. ./test
/// tries the quick ones, ./bench world all. To add one, mark a method with <see cref="AimAttribute"/>.
/// </summary>
internal sealed record Aim(string Name, bool TakesLong, Func<BattleSession, IEnumerable<string>> Misses)
{
    public static IReadOnlyList<Aim> All { get; } =
    [
        .. from type in typeof(Aim).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
           let aim = method.GetCustomAttribute<AimAttribute>()
           where aim != null
           orderby aim.TakesLong, aim.Name
           select new Aim(aim.Name, aim.TakesLong, method.CreateDelegate<Func<BattleSession, IEnumerable<string>>>()),
    ];

    public override string ToString() => Name;
}

[AttributeUsage(AttributeTargets.Method)]
internal sealed class AimAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The aim takes more than a few seconds.</summary>
    public bool TakesLong { get; init; }
}
