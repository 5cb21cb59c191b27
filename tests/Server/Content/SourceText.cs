using System.Text;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>A text in the client's source code. Where a value is put in, it has <see cref="Gap"/>.</summary>
internal sealed partial record SourceText(string Value, ExpressionSyntax Place, string From)
{
    public const char Gap = '\u0001';

    private static readonly Lazy<List<(SyntaxNode Root, string From)>> Trees =
        new(static () => [.. ReadFiles("Game").Concat(ReadFiles("Screens"))]);
    private static readonly Lazy<TextFlow> Flow =
        new(static () => new([.. Trees.Value.Select(static tree => tree.Root)]));
    private static readonly Lazy<HashSet<string>> ShowingMethods = new(FindShowingMethods);
    private static readonly Lazy<List<SourceText>> Client = new(static () => [.. Trees.Value.SelectMany(TextsIn)]);

    /// <summary>
    /// All of the game and its screens, but not the made-up players and panels that only pictures show.
    /// </summary>
    public static IReadOnlyList<SourceText> All => Client.Value;

    /// <summary>Enumerations' names that are translated, as "Rarity.Epic".</summary>
    public static IEnumerable<string> Names => Flow.Value.Names;

    /// <summary>What the server says: refusals, letters, and what it translates itself.</summary>
    public static IEnumerable<SourceText> Server => ReadFiles("Server").SelectMany(TextsIn);

    public static IEnumerable<SourceText> OfServer => Server
        .Where(static text =>
            text.Outermost.Parent is ArgumentSyntax { Parent.Parent: BaseObjectCreationExpressionSyntax made }
            && TypeOf(made) == "Refusal"
            || text.IsKept
            || text.Call is "Messages.Letter" or "Fleets.News" or "Fleets.Leave" or "News" or "Tell" or "Page"
            || text.Call.EndsWith(".Translated", StringComparison.Ordinal));

    /// <summary>
    /// The call that gets this text, perhaps through a choice such as <c>x ? "a" : "b"</c>; "Log.Error" for example.
    /// </summary>
    public string Call => Outermost.Parent is ArgumentSyntax { Parent.Parent: InvocationExpressionSyntax call }
        ? call.Expression.ToString()
        : "";

    public string Class => ClassOf(Place);

    /// <summary>
    /// A whole sentence that is a constant or one of a pair: what becomes of it is decided elsewhere.
    /// </summary>
    public bool IsKept => IsSentence && Value[^1] is '.' or '!' or '?'
        && Outermost.Parent is ArgumentSyntax { Parent: TupleExpressionSyntax }
            or EqualsValueClauseSyntax { Parent: VariableDeclaratorSyntax { Parent.Parent: FieldDeclarationSyntax } };

    public bool IsSentence => Sentence.IsMatch(Value);

    /// <summary>Whether code translates it, on the spot or after any detour.</summary>
    public bool IsTranslated => Flow.Value.Texts.Contains(Place);

    /// <summary>
    /// Whether the text appears untranslated in an alert, a label or a player's message, whatever language is chosen.
    /// Developers' tools may do so.
    /// </summary>
    public bool IsLeftInEnglish => !From.Contains("Tools", StringComparison.Ordinal) && !IsTranslated
        && !IsForDevelopers && IsShownAt(Place, Class, ShowingMethods.Value);

    [GeneratedRegex(@"^[A-Z{+][^<\n\u0001]*[a-z}] [^\n\u0001]*[a-zA-Z0-9}.!?)]$")]
    private static partial Regex Sentence { get; }

    [GeneratedRegex(@"^(Log|QVSDebug|AnalyticsHelper|CrashlyticsHelper)\.|(^|\.)(Run|Delete|Close|Get|WriteDebugStep)$")]
    private static partial Regex Quiet { get; }

    /// <summary>
    /// Names of attributes, tasks and templates, and what only developers read in exceptions and logs.
    /// </summary>
    public bool IsForDevelopers =>
        Place.Ancestors().Any(static node => node is AttributeSyntax or ThrowStatementSyntax or ThrowExpressionSyntax
            || node is InvocationExpressionSyntax call && Quiet.IsMatch(call.Expression.ToString()));

    private ExpressionSyntax Outermost => Around(Place);

    /// <summary>"new(...)" has the type that its member returns, or the type of its variable.</summary>
    private static string? TypeOf(BaseObjectCreationExpressionSyntax made) =>
        made is ObjectCreationExpressionSyntax { Type: var named } ? named.ToString()
            : made.Ancestors().Select(static node => node switch
            {
                VariableDeclarationSyntax variable => variable.Type,
                LocalFunctionStatementSyntax local => local.ReturnType,
                MethodDeclarationSyntax method => method.ReturnType,
                BasePropertyDeclarationSyntax property => property.Type,
                _ => null,
            }).FirstOrDefault(static type => type != null)?.ToString();

    private static ExpressionSyntax Around(ExpressionSyntax place)
    {
        var outer = place;
        while (outer.Parent is ParenthesizedExpressionSyntax or ConditionalExpressionSyntax or SwitchExpressionArmSyntax
            or SwitchExpressionSyntax or ExpressionElementSyntax
            or BinaryExpressionSyntax { RawKind: (int)SyntaxKind.CoalesceExpression })
            outer = outer.Parent as ExpressionSyntax ?? (ExpressionSyntax)outer.Parent!.Parent!;
        return outer;
    }

    /// <summary>
    /// Whether it reaches the screen as it is, perhaps as a part of something longer or through a method.
    /// </summary>
    private static bool IsShownAt(SyntaxNode text, string from, HashSet<string> showingMethods) => text.Parent switch
    {
        ParenthesizedExpressionSyntax
            or BinaryExpressionSyntax { RawKind: (int)SyntaxKind.AddExpression or (int)SyntaxKind.CoalesceExpression }
            or SwitchExpressionArmSyntax or SwitchExpressionSyntax or InterpolatedStringExpressionSyntax =>
                IsShownAt(text.Parent, from, showingMethods),
        ConditionalExpressionSyntax choice => choice.Condition != text && IsShownAt(choice, from, showingMethods),
        // The name of a colour.
        InterpolationSyntax { Parent: InterpolatedStringExpressionSyntax whole } part =>
            !(whole.Contents.TakeWhile(other => other != part).LastOrDefault()?.ToString().EndsWith('=') ?? false)
            && IsShownAt(whole, from, showingMethods),
        ArgumentSyntax
        {
            Parent.Parent: InvocationExpressionSyntax
            {
                Expression: MemberAccessExpressionSyntax { Expression: PredefinedTypeSyntax }
            } joined
        } => IsShownAt(joined, from, showingMethods),
        ArgumentSyntax
        {
            Parent.Parent: ObjectCreationExpressionSyntax
            {
                Type: IdentifierNameSyntax { Identifier.Text: nameof(AlertOptionButton) }
            }
        } => true,
        ArgumentSyntax
        {
            Parent: TupleExpressionSyntax
            {
                Parent: AssignmentExpressionSyntax { Left: TupleExpressionSyntax left }
            } tuple
        } value => IsShownIn(left.Arguments[tuple.Arguments.IndexOf(value)].Expression),
        ArgumentSyntax given => IsGivenTo(showingMethods, given, from),
        AssignmentExpressionSyntax set => set.Right == text && IsShownIn(set.Left),
        EqualsValueClauseSyntax
        {
            Parent: VariableDeclaratorSyntax { Parent.Parent: LocalDeclarationStatementSyntax declaration } local
        } =>
            UsesOf(local.Identifier.Text, declaration.Parent!).Any(use => IsShownAt(use, from, showingMethods)),
        _ => false,
    };

    /// <summary>A label, or a part of an alert or a message.</summary>
    private static bool IsShownIn(ExpressionSyntax target) =>
        target is MemberAccessExpressionSyntax { Name.Identifier.Text: "Text" }
            or IdentifierNameSyntax
        {
            Identifier.Text: nameof(AlertContent.Title) or nameof(AlertContent.Message)
                or nameof(QVMessage.MessageString), Parent.Parent: InitializerExpressionSyntax
        };

    private static bool IsGivenTo(HashSet<string> methods, ArgumentSyntax given, string from) =>
        given is { NameColon: null, Parent: ArgumentListSyntax { Parent: InvocationExpressionSyntax call } list }
            && list.Arguments.IndexOf(given) is var index && call.Expression switch
            {
                IdentifierNameSyntax name => methods.Contains($"{from}.{name.Identifier.Text} {index}")
                    || methods.Contains($"{name.Identifier.Text} {index}"),
                MemberAccessExpressionSyntax { Expression: IdentifierNameSyntax owner } member =>
                    methods.Contains($"{owner.Identifier.Text}.{member.Name.Identifier.Text} {index}")
                    || methods.Contains($"{member.Name.Identifier.Text} {index}"),
                _ => false,
            };

    private static IEnumerable<IdentifierNameSyntax> UsesOf(string name, SyntaxNode where) =>
        where.DescendantNodes().OfType<IdentifierNameSyntax>().Where(use => use.Identifier.Text == name);

    /// <summary>
    /// Methods that show one of their values as it is, as "Class.Method 0",
    /// and without the class if all methods of this name do.
    /// </summary>
    private static HashSet<string> FindShowingMethods()
    {
        var methods =
            Trees.Value.SelectMany(static tree => tree.Root.DescendantNodes()).Select(static node => node switch
            {
                MethodDeclarationSyntax method => (method.Identifier.Text, method.ParameterList.Parameters, Node: node),
                LocalFunctionStatementSyntax local =>
                    (local.Identifier.Text, local.ParameterList.Parameters, Node: node),
                _ => default,
            }).Where(static method => method.Node != null)
                .SelectMany(static method => method.Parameters.Select((parameter, index) => (parameter, index))
                    .Where(static p => p.parameter.Type?.ToString() is "string" or "string?")
                    .Select(p => (Method: method.Text, Class: ClassOf(method.Node), p.index,
                        Uses: UsesOf(p.parameter.Identifier.Text, method.Node).ToList()))).ToList();
        var found = new HashSet<string>();
        int before;
        do
        {
            before = found.Count;
            foreach (var method in methods.GroupBy(static m => $"{m.Method} {m.index}"))
            {
                var showing = method.Where(m => m.Uses.Exists(use => IsShownAt(use, m.Class, found))).ToList();
                foreach (var m in showing) found.Add($"{m.Class}.{method.Key}");
                if (showing.Count == method.Count()) found.Add(method.Key);
            }
        }
        while (found.Count > before);
        return found;
    }

    private static IEnumerable<SourceText> TextsIn((SyntaxNode Root, string From) tree) =>
        tree.Root.DescendantNodes().OfType<ExpressionSyntax>()
            .Where(static e => e.Parent is not BinaryExpressionSyntax { RawKind: (int)SyntaxKind.AddExpression })
            .Select(e => ValueOf(e) is { } value ? new SourceText(value, e, tree.From) : null).OfType<SourceText>();

    private static string ClassOf(SyntaxNode place) =>
        place.Ancestors().OfType<TypeDeclarationSyntax>().FirstOrDefault()?.Identifier.Text ?? "";

    private static IEnumerable<(SyntaxNode, string)> ReadFiles(string project)
    {
        var root = AppFiles.Folder("src");
        return Directory.EnumerateFiles(Path.Combine(root, project), "*.cs", SearchOption.AllDirectories)
            .Select(static file => file.Replace('\\', '/')).Order(StringComparer.Ordinal)
            .Where(static file => !file.Contains("/obj/", StringComparison.Ordinal)
                && !file.EndsWith(".Unused.cs", StringComparison.Ordinal)
                && !file.EndsWith("Scenario.cs", StringComparison.Ordinal)
                && !file.EndsWith("Scenarios.cs", StringComparison.Ordinal)
                && !file.EndsWith("ExampleLists.cs", StringComparison.Ordinal))
            .Select(file => ((SyntaxNode)CSharpSyntaxTree.ParseText(File.ReadAllText(file)).GetRoot(),
                Path.GetRelativePath(root, file)));
    }

    /// <summary>Null if it isn't a text, or if something unknown is joined to it.</summary>
    private static string? ValueOf(ExpressionSyntax expression)
    {
        switch (expression)
        {
            case LiteralExpressionSyntax { RawKind: (int)SyntaxKind.StringLiteralExpression } literal:
                return literal.Token.ValueText;
            case BinaryExpressionSyntax { RawKind: (int)SyntaxKind.AddExpression } sum:
                return ValueOf(sum.Left) is { } left && ValueOf(sum.Right) is { } right ? left + right : null;
            case InterpolatedStringExpressionSyntax filled:
                var text = new StringBuilder();
                foreach (var part in filled.Contents) _ = part is InterpolatedStringTextSyntax plain
                    ? text.Append(plain.TextToken.ValueText.Replace("{{", "{", StringComparison.Ordinal).Replace("}}",
                            "}", StringComparison.Ordinal))
                    : text.Append(Gap);
                return text.ToString();
            default: return null;
        }
    }
}
