/*
 * Parses small XML texts, some of them broken, and reads the rows back by path. GetNodeList
 * follows a path through the parsed nodes, and GetValue with an @ reads an attribute of a node.
 */
using Ordovan.Lanuch.XML;
using Xunit;

namespace ClientTests.Config;

/// <summary>Tests of the parser for configuration files, which tolerates mistakes.</summary>
public sealed class XmlParserTests : ClientTest
{
    /// <summary>
    /// The path leads into the first Object and from there to all of its Property nodes.
    /// </summary>
    const string Rows = "Object>0>Property";

    /// <summary>
    /// Rows inside comments or CDATA do not count. A row without an ID gives an empty string, hence
    /// " 2", and so does a last row that is cut off inside its value. Entities stay as written.
    /// </summary>
    [Theory]
    [InlineData("<Object><Property ID=\"1\" /><Property ID=\"2\" /></Object>", "1 2")]
    [InlineData(
        "<?xml version=\"1.0\"?>\n<!-- <Object> -->\n<Object>\n\t<Property\n\t\tID='1'\n/>\r\n<Property\tID=\"2\"></Property></Object>",
        "1 2"
    )]
    [InlineData("<Object><Property/><Property ID=\"2\"/></Object>", " 2")]
    [InlineData("<Object><Property ID=\"it's\" Name=\"n\" /><Property ID = \"b > a\" /></Object>", "it's b > a")]
    [InlineData("<Object><![CDATA[<Property ID=\"0\" />]]><Property ID=\"&amp;\" /></Object>", "&amp;")]
    [InlineData("<Object><Property ID=\"1\" /><Property ID=\"2", "1 ")]
    public void The_rows_of_a_table_are_read(string text, string ids) =>
        Assert.Equal(
            ids,
            string.Join(' ', new XMLParser().Parse(text).GetNodeList(Rows)!.Select(row => row.GetValue("@ID")))
        );

    [Fact]
    public void A_closing_tag_without_an_opening_one_is_ignored()
    {
        var root = new XMLParser().Parse("</Object><Object><Property ID=\"1\" /></Object>");
        Assert.Equal("1", root.GetNodeList(Rows)![0].GetValue("@ID"));
        // A missing node gives null, while a missing attribute gives an empty string.
        Assert.Null(root.GetNodeList("Object>0>Node"));
        Assert.Equal("", root.GetValue("@Missing"));
    }
}
