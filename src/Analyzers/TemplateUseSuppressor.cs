/*
 * Silences IDE0051, the report of an unused private member, where a template names the member or
 * an attribute marks it. ReportSuppressions first collects the names from the XML files among the
 * project's additional files. It then finds the name each diagnostic points to and suppresses the
 * diagnostic if the name is in that set or its declaration has attributes.
 */
using System.Collections.Generic;
using System.Collections.Immutable;
using System.Linq;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Quorvane.Analyzers;

/// <summary>
/// Keeps editors from reporting a private member as unused if a template names it: click="HelpButtonClicked".
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class TemplateUseSuppressor : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor Used =
        new("QVS0001", "IDE0051", "A template or an attribute names it");
    /// <summary>
    /// Takes only the word right after the opening quote: "Open(3)" gives Open, while "!PanelOpen"
    /// gives nothing.
    /// </summary>
    private static readonly Regex FirstWord = new("=\\s*[\"']\\s*(\\w+)");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions => [Used];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        // Built once per call and shared by all its diagnostics; a file whose text can't be had
        // adds no names.
        var named = new HashSet<string>(
            from file in context.Options.AdditionalFiles
            where file.Path.EndsWith(".xml")
            from Match value in FirstWord.Matches(file.GetText(context.CancellationToken)?.ToString() ?? "")
            select value.Groups[1].Value);
        foreach (var unused in context.ReportedDiagnostics)
        {
            var place = unused.Location;
            var name = place.SourceTree?.GetRoot(context.CancellationToken).FindToken(place.SourceSpan.Start);
            if (name?.Parent is MemberDeclarationSyntax { AttributeLists.Count: > 0 }
                || named.Contains(name?.Text ?? ""))
                context.ReportSuppression(Suppression.Create(Used, unused));
        }
    }
}
