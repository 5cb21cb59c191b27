using System.Collections;
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Quorvane.Engine;

/// <summary>
/// Copies a tree of scene objects with what a template can set. References inside the tree point into the copy; listeners
/// added in code and tasks stay behind.
/// </summary>
internal static class Copier
{
    private static readonly ConcurrentDictionary<Type, Plan> Plans = new();

    private sealed record Plan(Func<Component> Make, Action<Component, Component, Dictionary<object, object>>? Copy);

    public static SceneObject Copy(SceneObject source, SceneObject parent, string name)
    {
        var copy = CopyApart(source, name);
        parent.Adopt(copy);
        return copy;
    }

    /// <summary>A copy that runs only once it gets a parent.</summary>
    public static SceneObject CopyApart(SceneObject source, string name)
    {
        var copies = new Dictionary<object, object>();
        var copy = MakeAll(source, copies);
        copy.Name = name;
        foreach (var (from, to) in copies)
        {
            if (from is Component component) Fill(component, (Component)to, copies);
        }
        return copy;
    }

    private static SceneObject MakeAll(SceneObject source, Dictionary<object, object> copies)
    {
        var copy = SceneObject.Apart(source.Name);
        copies[source] = copy;
        copy.CopyFrom(source);
        foreach (var component in source.components)
        {
            if (component.IsDestroyed) continue;
            var made = Plans.GetOrAdd(component.GetType(), MakePlan).Make();
            copies[component] = made;
            made.Attach(copy);
            copy.components.Add(made);
        }
        if (copy.components.Count > 0) copy.ComponentsChanged();
        for (var i = 0; i < source.childCount; i++) copy.Adopt(MakeAll(source.children[i], copies));
        return copy;
    }

    private static void Fill(Component source, Component copy, Dictionary<object, object> copies)
    {
        copy.CopyFrom(source);
        Plans[source.GetType()].Copy?.Invoke(source, copy, copies);
        if (source.bindings == null) return;
        copy.bindings = new List<Binding>(source.bindings.Count);
        foreach (var binding in source.bindings)
        {
            var own = copies.TryGetValue(binding.Handler, out var handler) ? binding.For((Component)handler) : binding;
            copy.bindings.Add(own);
            own.Attach(copy);
        }
    }

    /// <summary>The members that a template can set on a component.</summary>
    public static IEnumerable<MemberInfo> Members(Type type)
    {
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
        {
            foreach (var member in at.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
            {
                if (member.IsDefined(typeof(NotCopiedAttribute))) continue;
                if (member is FieldInfo { IsInitOnly: false }) yield return member;
                if (member is PropertyInfo { SetMethod.IsPublic: true, GetMethod: not null } property && property.GetIndexParameters().Length == 0 &&
                    property.GetMethod!.GetBaseDefinition() == property.GetMethod) yield return member;
            }
        }
    }

    private static Plan MakePlan(Type type)
    {
        var make = Expression.Lambda<Func<Component>>(Expression.New(type)).Compile();
        var source = Expression.Parameter(typeof(Component));
        var copy = Expression.Parameter(typeof(Component));
        var copies = Expression.Parameter(typeof(Dictionary<object, object>));
        var from = Expression.Convert(source, type);
        var to = Expression.Convert(copy, type);
        var steps = new List<Expression>();
        foreach (var member in Members(type))
        {
            var value = (Expression)Expression.MakeMemberAccess(from, member);
            if (!value.Type.IsValueType && value.Type != typeof(string))
                value = Expression.Convert(Expression.Call(typeof(Copier), nameof(Counterpart), null, Expression.Convert(value, typeof(object)), copies), value.Type);
            steps.Add(Expression.Assign(Expression.MakeMemberAccess(to, member), value));
        }
        return new Plan(make, steps.Count == 0 ? null
            : Expression.Lambda<Action<Component, Component, Dictionary<object, object>>>(Expression.Block(typeof(void), steps), source, copy, copies).Compile());
    }

    /// <summary>What a copied reference points to: into the copied tree where it can, lists anew, the rest as it is.</summary>
    private static object? Counterpart(object? value, Dictionary<object, object> copies)
    {
        if (value == null) return null;
        if (copies.TryGetValue(value, out var copy)) return copy;
        switch (value)
        {
            case SceneObject or Component or Template or Sprite or Material:
                return value;
            case Array array:
                var items = (Array)array.Clone();
                for (var i = 0; i < items.Length && items.Rank == 1; i++)
                {
                    if (items.GetValue(i) is { } item && copies.TryGetValue(item, out var own)) items.SetValue(own, i);
                }
                return items;
            case IList list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                var made = (IList)Activator.CreateInstance(type)!;
                foreach (var item in list) made.Add(item != null && copies.TryGetValue(item, out var own) ? own : item);
                return made;
            default:
                return value;
        }
    }
}
