using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Quorvane.Server.Tests;

/// <summary>What variables, parameters and members can hold, and what methods return.</summary>
internal sealed partial class TextFlow
{
    private void TraceName(ExpressionSyntax name, string part)
    {
        switch (SymbolOf(name))
        {
            case IFieldSymbol { ContainingType: { IsTupleType: true } pair } item:
                Follow(OwnerOf(name), Join(pair.TupleElements.ToList().FindIndex(each =>
                    each.Name == item.Name || each.CorrespondingTupleField?.Name == item.Name), part));
                break;
            case ILocalSymbol local: TraceLocal(local, part); break;
            case IParameterSymbol parameter: TraceParameter(parameter, part); break;
            case IMethodSymbol method: FollowReturnValues(method, part); break;
            // Of a table's entry.
            case IPropertySymbol { Name: "Value", DeclaringSyntaxReferences.IsEmpty: true }:
                Follow(OwnerOf(name), part);
                break;
            case { } member: TraceMember(member, part); break;
        }
    }

    private void TraceMember(ISymbol member, string part)
    {
        if (member.DeclaringSyntaxReferences.IsEmpty) return;
        foreach (var declared in DeclarationsOf(member))
        {
            if (declared is VariableDeclaratorSyntax field) Follow(field.Initializer?.Value, part);
            else if (declared is PropertyDeclarationSyntax property)
            {
                Follow(property.Initializer?.Value, part);
                FollowReturnValues(property, part);
            }
            // A record's own property.
            else if (declared is ParameterSyntax
                    && ModelOf(declared).GetDeclaredSymbol(declared) is IParameterSymbol own)
                TraceParameter(own, part);
        }
        FollowAssigned(member, part);
    }

    private void FollowAssigned(ISymbol target, string part)
    {
        foreach (var set in uses[target.Name].OfType<AssignmentExpressionSyntax>())
            if (IsSame(SymbolOf(set.Left), target)) Follow(set.Right, part);
        foreach (var call in uses[target.Name + "."].OfType<InvocationExpressionSyntax>())
        {
            if (!IsSame(SymbolOf(OwnerOf(call.Expression)!), target)) continue;
            foreach (var given in call.ArgumentList.Arguments) FollowSource(given.Expression, part);
        }
    }

    private void TraceLocal(ILocalSymbol local, string part)
    {
        switch (local.DeclaringSyntaxReferences[0].GetSyntax())
        {
            case VariableDeclaratorSyntax plain: Follow(plain.Initializer?.Value, part); break;
            case ForEachStatementSyntax each: Follow(each.Expression, part); break;
            case SingleVariableDesignationSyntax one: TraceDesignated(one, part); break;
        }
        FollowAssigned(local, part);
    }

    /// <summary>The variables of <c>var (a, b) = …</c>, <c>out var a</c> and <c>is { } a</c>.</summary>
    private void TraceDesignated(SyntaxNode variable, string part)
    {
        for (var at = variable; at.Parent is { } around and not BlockSyntax; at = around)
        {
            switch (around)
            {
                case ParenthesizedVariableDesignationSyntax several:
                    part = Join(several.Variables.IndexOf((VariableDesignationSyntax)at), part);
                    break;
                case TupleExpressionSyntax several:
                    part = Join(several.Arguments.IndexOf((ArgumentSyntax)at), part);
                    break;
                case PositionalPatternClauseSyntax several:
                    part = Join(several.Subpatterns.IndexOf((SubpatternSyntax)at), part);
                    break;
                case AssignmentExpressionSyntax set: FollowParts(set.Right, part); return;
                case ForEachVariableStatementSyntax each: FollowParts(each.Expression, part); return;
                case IsPatternExpressionSyntax match: FollowParts(match.Expression, part); return;
                case SwitchExpressionSyntax choice: FollowParts(choice.GoverningExpression, part); return;
                case SubpatternSyntax { ExpressionColon.Expression: var member }:
                    if (SymbolOf(member) is { } known) TraceMember(known, part);
                    return;
                case ArgumentSyntax { Parent: ArgumentListSyntax { Parent: InvocationExpressionSyntax call } all } one:
                    if (SymbolOf(call) is not IMethodSymbol method) return;
                    if (method.DeclaringSyntaxReferences.IsEmpty) FollowSource(OwnerOf(call.Expression), part);
                    else if (method.Parameters.ElementAtOrDefault(all.Arguments.IndexOf(one)) is { } filled)
                        FollowAssigned(filled, part);
                    return;
            }
        }
    }

    /// <summary>A record is taken apart like a pair.</summary>
    private void FollowParts(ExpressionSyntax value, string part)
    {
        if (part.Length == 0 || ModelOf(value).GetTypeInfo(value).Type is not { IsRecord: true } record)
        {
            Follow(value, part);
            return;
        }
        var (index, inside) = First(part);
        var parts = record.GetMembers("Deconstruct").OfType<IMethodSymbol>().FirstOrDefault()?.Parameters;
        if (parts?.ElementAtOrDefault(index) is { } own)
            foreach (var member in record.GetMembers(own.Name)) TraceMember(member, inside);
    }

    private void TraceParameter(IParameterSymbol parameter, string part)
    {
        FollowAssigned(parameter, part);
        if (parameter.ContainingSymbol is not IMethodSymbol method
                || parameter.DeclaringSyntaxReferences is not [var place])
            return;
        var declared = place.GetSyntax();
        if (method.MethodKind == MethodKind.AnonymousFunction)
        {
            TraceLambda(parameter, declared, part);
            return;
        }
        Follow((declared as ParameterSyntax)?.Default?.Value, part);
        foreach (var caller in CallersOf(method))
        {
            var arguments = caller switch
            {
                InvocationExpressionSyntax call => call.ArgumentList,
                BaseObjectCreationExpressionSyntax made => made.ArgumentList,
                ConstructorInitializerSyntax based => based.ArgumentList,
                PrimaryConstructorBaseTypeSyntax based => based.ArgumentList,
                _ => null,
            };
            if (arguments == null || SymbolOf(caller) is not IMethodSymbol called
                    || !IsSame(called.ReducedFrom ?? called, method))
                continue;
            var index = parameter.Ordinal - (called.ReducedFrom == null ? 0 : 1);
            if (index < 0) Follow(OwnerOf(((InvocationExpressionSyntax)caller).Expression), part);
            else foreach (var given in arguments.Arguments.Where((given, at) => given.NameColon is { Name: var name }
                ? name.Identifier.Text == parameter.Name
                : at == index || parameter.IsParams && at > index))
                Follow(given.Expression, part);
        }
    }

    /// <summary>In <c>list.Where(each => …)</c> each comes from the list, otherwise from whoever calls it.</summary>
    private void TraceLambda(IParameterSymbol parameter, SyntaxNode declared, string part)
    {
        if (declared.Ancestors().OfType<ArgumentSyntax>().FirstOrDefault() is not { } lambda
                || lambda.Parent is not ArgumentListSyntax { Parent: InvocationExpressionSyntax taker } all
                || SymbolOf(taker) is not IMethodSymbol method)
            return;
        if (method.DeclaringSyntaxReferences.IsEmpty) FollowSource(OwnerOf(taker.Expression), part);
        else if (method.Parameters.ElementAtOrDefault(all.Arguments.IndexOf(lambda)) is { } act)
        {
            foreach (var call in uses[act.Name].OfType<InvocationExpressionSyntax>())
                if (IsSame(SymbolOf(call.Expression), act))
                    Follow(call.ArgumentList.Arguments.ElementAtOrDefault(parameter.Ordinal)?.Expression, part);
        }
    }

    private IEnumerable<SyntaxNode> CallersOf(IMethodSymbol method)
    {
        if (method.MethodKind != MethodKind.Constructor) return uses[method.Name];
        var type = method.ContainingType.Name;
        if (!mentions.TryGetValue(type, out var files))
            mentions[type] = files = [.. code.SyntaxTrees.AsParallel()
                .Where(tree => tree.ToString().Contains(type, StringComparison.Ordinal))];
        // "new(…)" has its type from its own file, or from the method that it is given to.
        return uses[type].Concat(uses["new"].Where(made =>
            made.Parent is ArgumentSyntax || files.Contains(made.SyntaxTree)));
    }

    private void FollowReturnValues(ISymbol member, string part)
    {
        foreach (var declared in DeclarationsOf(member)) FollowReturnValues(declared, part);
    }

    private void FollowReturnValues(SyntaxNode from, string part)
    {
        if (from is ExpressionSyntax value)
        {
            Follow(value, part);
            return;
        }
        // Nested functions have return values of their own.
        foreach (var node in from.DescendantNodes(inner => inner == from
            || inner is not (AnonymousFunctionExpressionSyntax or LocalFunctionStatementSyntax)))
        {
            if (node is ReturnStatementSyntax answer) Follow(answer.Expression, part);
            else if (node is YieldStatementSyntax one) Follow(one.Expression, part);
            else if (node is ArrowExpressionClauseSyntax arrow) Follow(arrow.Expression, part);
        }
    }

    /// <summary>A member that others override or implement stands for all of them.</summary>
    private IEnumerable<SyntaxNode> DeclarationsOf(ISymbol member)
    {
        var own = member.DeclaringSyntaxReferences.Select(static place => place.GetSyntax());
        return member.IsAbstract || member.IsVirtual
            ? own.Concat(uses[member.Name].Where(other => other is MemberDeclarationSyntax
                && ModelOf(other).GetDeclaredSymbol(other) is { ContainingType: { } type } found
                && !IsSame(found, member)
                && (type.AllInterfaces.Any(each => IsSame(each, member.ContainingType)) || IsBelow(type, member))))
            : own;

        static bool IsBelow(INamedTypeSymbol? type, ISymbol member)
        {
            while (type != null && !IsSame(type, member.ContainingType)) type = type.BaseType;
            return type != null;
        }
    }
}
