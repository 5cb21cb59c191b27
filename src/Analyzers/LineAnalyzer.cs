/*
 * Warns about source lines over the limit, except where a long string literal or interpolated
 * string touches the line. Initialize registers one action for each syntax tree. It measures the
 * tree's text lines and asks IsSentence about the nodes on the long ones only.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Quorvane.Analyzers;

/// <summary>
/// Lines are short enough for two files side by side. Only sentences stay whole, so that a search finds them.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LineAnalyzer : DiagnosticAnalyzer
{
    /// <summary>
    /// The message in Rule spells out 120 itself, so it has to change together with MaxLength.
    /// </summary>
    private const int MaxLength = 120, MinSentenceLength = 60;

    private static readonly DiagnosticDescriptor Rule = new("QV0004", "Long line",
        "This line has {0} characters; the limit is 120", "Quorvane", DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterSyntaxTreeAction(static file =>
        {
            var root = file.Tree.GetRoot(file.CancellationToken);
            foreach (var line in file.Tree.GetText(file.CancellationToken).Lines)
            {
                // The span leaves out the line break: 120 characters pass, 121 don't.
                var length = line.Span.Length;
                if (length <= MaxLength || root.DescendantNodes(line.Span).Any(IsSentence)) continue;
                file.ReportDiagnostic(Diagnostic.Create(Rule, Location.Create(file.Tree, line.Span), length));
            }
        });
    }

    /// <summary>
    /// The length is that of the whole node, quotes included, even if it covers several lines.
    /// </summary>
    private static bool IsSentence(SyntaxNode node) => node.Span.Length > MinSentenceLength &&
        (node is InterpolatedStringExpressionSyntax ||
            node.IsKind(SyntaxKind.StringLiteralExpression) || node.IsKind(SyntaxKind.Utf8StringLiteralExpression));
}
