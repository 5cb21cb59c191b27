using System.Globalization;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Quorvane.Server.Tests;

/// <summary>
/// Finds what code translates: from each <c>.Translate()</c> it goes back through variables, parameters, members,
/// lists, pairs and return values to the texts that can arrive there. What it doesn't know ends the search and doesn't
/// count as a text.
/// </summary>
internal sealed partial class TextFlow
{
    /// <summary>What the compiler adds to each file of the game.</summary>
    private const string Usings = """
        global using System; global using System.Collections.Generic; global using System.IO; global using System.Linq;
        global using System.Net.Http; global using System.Threading; global using System.Threading.Tasks;
        """;

    private readonly CSharpCompilation code;
    private readonly Dictionary<SyntaxTree, SemanticModel> models = [];
    private readonly Dictionary<string, HashSet<SyntaxTree>> mentions = [];
    private readonly ILookup<string, SyntaxNode> uses;
    private readonly HashSet<(ExpressionSyntax, string)> seen = [];
    private readonly Stack<(ExpressionSyntax Value, string Part)> open = [];

    /// <param name="files">All of the game and its screens.</param>
    public TextFlow(IReadOnlyCollection<SyntaxNode> files)
    {
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(static file => Path.GetFileName(file) is not ("Quorvane.Game.dll" or "Quorvane.Screens.dll"));
        code = CSharpCompilation.Create("Texts",
            files.Select(static file => file.SyntaxTree).Append(CSharpSyntaxTree.ParseText(Usings)),
            libraries.Select(static file => MetadataReference.CreateFromFile(file)),
            new(OutputKind.DynamicallyLinkedLibrary, allowUnsafe: true));
        uses = files.AsParallel().SelectMany(static file => file.DescendantNodes())
            .SelectMany(static node => new[] { (Name: NameOf(node), node), (Name: ListOf(node), node) })
            .Where(static use => use.Name != null).ToLookup(static use => use.Name!, static use => use.node);

        foreach (var name in (string[])["Translate", "Filled", "WithValue", "WithColon"])
            foreach (var call in uses[name].OfType<InvocationExpressionSyntax>()) Follow(OwnerOf(call.Expression));
        // Labels translate their keys themselves.
        foreach (var set in uses["Key"].OfType<AssignmentExpressionSyntax>())
            if (SymbolOf(set.Left) is { ContainingType.Name: nameof(Engine.Label) }) Follow(set.Right);
        while (open.TryPop(out var next)) Trace(next.Value, next.Part);
    }

    public HashSet<ExpressionSyntax> Texts { get; } = [];

    /// <summary>Members of enumerations whose own names are translated, as "Rarity.Epic".</summary>
    public HashSet<string> Names { get; } = [];

    /// <summary>Where a value can come from is looked up by the name that it is assigned to or called by.</summary>
    private static string? NameOf(SyntaxNode node) => node switch
    {
        InvocationExpressionSyntax call => LastName(call.Expression),
        AssignmentExpressionSyntax { Left: not TupleExpressionSyntax } set => LastName(set.Left),
        ObjectCreationExpressionSyntax made => LastName(made.Type),
        PrimaryConstructorBaseTypeSyntax based => LastName(based.Type),
        // Their type is named elsewhere.
        ImplicitObjectCreationExpressionSyntax or ConstructorInitializerSyntax => "new",
        PropertyDeclarationSyntax property => property.Identifier.Text,
        MethodDeclarationSyntax method => method.Identifier.Text,
        _ => null,
    };

    /// <summary>The list that something is put into, with a dot after it.</summary>
    private static string? ListOf(SyntaxNode node) => node is InvocationExpressionSyntax
    {
        Expression: MemberAccessExpressionSyntax
        {
            Name.Identifier.Text: "Add" or "AddRange" or "Enqueue" or "Push", Expression: var list
        }
    }
        ? LastName(list) + "."
        : null;

    private static string? LastName(SyntaxNode name) => name switch
    {
        SimpleNameSyntax simple => simple.Identifier.Text,
        MemberAccessExpressionSyntax member => member.Name.Identifier.Text,
        MemberBindingExpressionSyntax member => member.Name.Identifier.Text,
        QualifiedNameSyntax full => full.Right.Identifier.Text,
        _ => null,
    };

    /// <summary>What comes before the last dot.</summary>
    private static ExpressionSyntax? OwnerOf(ExpressionSyntax member) => member switch
    {
        MemberAccessExpressionSyntax { Expression: var owner } => owner,
        MemberBindingExpressionSyntax => member.Ancestors().OfType<ConditionalAccessExpressionSyntax>()
            .First(around => around.WhenNotNull.Span.Contains(member.Span)).Expression,
        _ => null,
    };

    /// <param name="part">
    /// Which part of the value is meant, where it is a pair or a list of pairs: "1" is the second, "1,0" its first.
    /// </param>
    private void Follow(ExpressionSyntax? value, string part = "")
    {
        if (value != null && seen.Add((value, part))) open.Push((value, part));
    }

    /// <summary>
    /// Follows what something is picked from. Only texts, and lists, tables and pairs with some, can hold one.
    /// </summary>
    private void FollowSource(ExpressionSyntax? source, string part)
    {
        if (source != null && HoldsText(ModelOf(source).GetTypeInfo(source).Type)) Follow(source, part);

        static bool HoldsText(ITypeSymbol? type) => type switch
        {
            IArrayTypeSymbol list => HoldsText(list.ElementType),
            INamedTypeSymbol { TypeArguments: { Length: > 0 } parts } => parts.Any(HoldsText),
            _ => type is { SpecialType: SpecialType.System_String } or { TypeKind: TypeKind.TypeParameter },
        };
    }

    private void Trace(ExpressionSyntax value, string part)
    {
        switch (value)
        {
            // An enumeration's value alone, as in $"{rarity}", is written by its name.
            case InterpolatedStringExpressionSyntax { Contents: [InterpolationSyntax { Expression: var only }] }
                when ModelOf(only).GetTypeInfo(only).Type is { TypeKind: TypeKind.Enum } named:
                AddNames(named, value);
                break;
            case LiteralExpressionSyntax or InterpolatedStringExpressionSyntax
                or BinaryExpressionSyntax { RawKind: (int)SyntaxKind.AddExpression }:
                if (part.Length == 0) Texts.Add(value);
                break;
            case ParenthesizedExpressionSyntax inner: Follow(inner.Expression, part); break;
            case CastExpressionSyntax cast: Follow(cast.Expression, part); break;
            case PostfixUnaryExpressionSyntax sure: Follow(sure.Operand, part); break;
            case ConditionalAccessExpressionSyntax perhaps: Follow(perhaps.WhenNotNull, part); break;
            case ConditionalExpressionSyntax choice:
                Follow(choice.WhenTrue, part);
                Follow(choice.WhenFalse, part);
                break;
            case BinaryExpressionSyntax { RawKind: (int)SyntaxKind.CoalesceExpression } either:
                Follow(either.Left, part);
                Follow(either.Right, part);
                break;
            case SwitchExpressionSyntax choice:
                foreach (var arm in choice.Arms) Follow(arm.Expression, part);
                break;
            case TupleExpressionSyntax pair when part.Length > 0:
                var (index, inside) = First(part);
                Follow(pair.Arguments.ElementAtOrDefault(index)?.Expression, inside);
                break;
            // Lists and tables count as what they hold.
            case ElementAccessExpressionSyntax item: Follow(item.Expression, part); break;
            case CollectionExpressionSyntax list:
                foreach (var item in list.Elements)
                    Follow((item as ExpressionElementSyntax)?.Expression ?? (item as SpreadElementSyntax)?.Expression,
                        part);
                break;
            case ArrayCreationExpressionSyntax list: FollowItems(list.Initializer, part); break;
            case ImplicitArrayCreationExpressionSyntax list: FollowItems(list.Initializer, part); break;
            case BaseObjectCreationExpressionSyntax list: FollowItems(list.Initializer, part); break;
            case LambdaExpressionSyntax said: FollowReturnValues(said.Body, part); break;
            case InvocationExpressionSyntax call: TraceCall(call, part); break;
            case SimpleNameSyntax or MemberAccessExpressionSyntax or MemberBindingExpressionSyntax:
                TraceName(value, part);
                break;
        }
    }

    private void FollowItems(InitializerExpressionSyntax? items, string part)
    {
        foreach (var item in items?.Expressions ?? []) Follow(item switch
        {
            AssignmentExpressionSyntax { Left: ImplicitElementAccessSyntax } entry => entry.Right,
            InitializerExpressionSyntax entry => entry.Expressions.Last(),
            _ => item,
        }, part);
    }

    private void TraceCall(InvocationExpressionSyntax call, string part)
    {
        if (SymbolOf(call) is not IMethodSymbol method) return;
        var from = OwnerOf(call.Expression);
        if (method.MethodKind == MethodKind.DelegateInvoke) Follow(call.Expression, part);
        else if (method.Name == nameof(ToString) && from != null) AddNames(ModelOf(from).GetTypeInfo(from).Type, from);
        // "Enum.GetNames<Rarity>()"
        else if (method is { ContainingType.SpecialType: SpecialType.System_Enum, TypeArguments: [var type] })
            AddNames(type, call);
        else if (!method.IsGenericMethod && !method.DeclaringSyntaxReferences.IsEmpty) FollowReturnValues(method, part);
        else if (method.Name == nameof(Enumerable.Zip) && part.Length > 0)
        {
            var (index, inside) = First(part);
            Follow(index == 0 ? from : call.ArgumentList.Arguments[0].Expression, inside);
        }
        else if (method.Name is nameof(Enumerable.Select) or nameof(Enumerable.SelectMany))
            Follow(call.ArgumentList.Arguments[0].Expression, part);
        // What a library picks, sorts or keeps comes from what it is given; a cut or changed text is another one.
        else if (method.ContainingType.SpecialType != SpecialType.System_String) FollowSource(from, part);
    }

    private void AddNames(ITypeSymbol? type, SyntaxNode place)
    {
        if (type is not { TypeKind: TypeKind.Enum }) return;
        // "_ => kind.ToString()" is left for those that no line before it names.
        var named = place.Ancestors().OfType<SwitchExpressionSyntax>().SelectMany(static choice => choice.Arms)
            .SelectMany(static arm => arm.ChildNodes().Where(part => part != arm.Expression))
            .SelectMany(static part => part.DescendantNodes()).OfType<IdentifierNameSyntax>()
            .Select(static name => name.Identifier.Text).ToHashSet();
        Names.UnionWith(type.GetMembers().OfType<IFieldSymbol>().Where(name => !named.Contains(name.Name))
            .Select(name => $"{type.Name}.{name.Name}"));
    }

    private static string Join(int index, string part) => part.Length == 0 ? $"{index}" : $"{index},{part}";

    private static (int Index, string Inside) First(string part)
    {
        var end = part.IndexOf(',', StringComparison.Ordinal);
        return end < 0
            ? (int.Parse(part, CultureInfo.InvariantCulture), "")
            : (int.Parse(part[..end], CultureInfo.InvariantCulture), part[(end + 1)..]);
    }

    private static bool IsSame(ISymbol? one, ISymbol other) =>
        SymbolEqualityComparer.Default.Equals(one?.OriginalDefinition, other.OriginalDefinition);

    private ISymbol? SymbolOf(SyntaxNode node)
    {
        var found = ModelOf(node).GetSymbolInfo(node);
        return found.Symbol ?? found.CandidateSymbols.FirstOrDefault();
    }

    private SemanticModel ModelOf(SyntaxNode node)
    {
        if (!models.TryGetValue(node.SyntaxTree, out var model))
            models[node.SyntaxTree] = model = code.GetSemanticModel(node.SyntaxTree);
        return model;
    }
}
