/*
 * Puts one part at a time into a page template and compares what Bindings reports with the one
 * problem expected, or none. Templates are added first and checked together by Check, since a list
 * on the page names its row template by TemplatePath and the row is then judged by the type of the
 * list's items.
 */
#include "tools/pack/Bindings.h"

#include <doctest/doctest.h>

TEST_CASE("what a page's template is bound to has to be there") {
  struct Case {
    const char* Part;
    const char* Problem;  // none: all is well
  };
  for (const Case& c : {
           Case{R"("is": "UITextBinding", "Path": "Word", "Format": "$Level$: {0} $$")", ""},
           {R"("is": "UITextBinding", "Format": "{0}")", "a binding has no path"},
           {R"("is": "UITextBinding", "Path": "Worth")", "GalleryPage has no \"Worth\""},
           {R"("is": "UITextBinding", "Path": "Pilots")", "GalleryPage.Pilots is no Property"},
           {R"("is": "UITextBinding", "Path": "Word.Length")", "GalleryPage.Word is no view model"},
           {R"("is": "UITextBinding", "Path": "/Anything")", ""},  // this page may stand in another one
           {R"("is": "UITextBinding", "Path": "Word", "Format": "$Lewel$")", "there is no text \"Lewel\""},
           {R"("is": "UIMultiTextBinding", "Paths": ["Word", "Icom"])", "GalleryPage has no \"Icom\""},
           {R"("is": "UIFillAmountBinding", "Path": "Share", "MaxPath": "Most")", "GalleryPage has no \"Most\""},
           {R"("is": "UIOnClickBinding", "Path": "OnTap")", ""},
           {R"("is": "UIOnClickBinding", "Path": "OnTab")", "GalleryPage has no method \"OnTab\" with 0 arguments"},
           {R"("is": "UIOnClickParamsBinding", "Path": "OnTap")",
            "GalleryPage has no method \"OnTap\" with 1 arguments"},
           {R"("is": "UIItemCollectionBinding", "Path": "Pilots", "TemplatePath": "Row")", ""},
           {R"("is": "UIItemCollectionBinding", "Path": "Pilots", "TemplatePath": "Bad")",
            "GalleryRow has no \"Word\""},
           {R"("is": "UIItemCollectionBinding", "Path": "Pilots", "TemplatePath": "Raw")",
            "there is no template \"Raw\""},
       }) {
    CAPTURE(std::string(c.Part));
    std::string problems;
    const std::set<std::string> texts{"Level"};
    // Problems are joined without anything between them, so a second one would spoil the
    // comparison.
    Bindings bindings(texts, [&](const std::string& problem) { problems += problem; });
    const auto add = [&](const std::string& name, const std::string& parts) {
      bindings.Add(name, R"({"name": "Top", "parts": [)" + parts + "]}", name + ".json");
    };
    // A leading slash leads from the row to the page that holds it, where Word is.
    add("Row", R"({"is": "UITextBinding", "Path": "Score"}, {"is": "UITextBinding", "Path": "/Word"})");
    // GalleryRow has no Word, but that counts only when a page uses Bad: it is added in the cases
    // without a problem, too, and nothing is reported there.
    add("Bad", R"({"is": "UITextBinding", "Path": "Word"})");
    add("Page", std::string(R"({"is": "GalleryPage"}, {"is": "RootModelView"}, {)") + c.Part + "}");
    bindings.Check();
    // The fault is told under the row's file, not under the page that leads to it.
    const std::string file = std::string(c.Part).find("Bad") == std::string::npos ? "Page" : "Bad";
    CHECK(problems == (*c.Problem ? file + ".json: " + file + ": " + c.Problem : ""));
  }
}
