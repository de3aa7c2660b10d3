/*
 * Checks the two halves of the console without opening a window: GMPanelService.Read turns XML
 * into menus of commands, and LogPanel.Page turns log entries into coloured rows.
 */
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using Xunit;

namespace ClientTests.Consoles;

/// <summary>Tests of the developers' console and of the window that shows the log.</summary>
public sealed class ConsoleTests : ClientTest
{
    [Fact]
    public void The_list_of_commands_keeps_steps_together()
    {
        // An entry with SubCommand children runs these in order and its own Command is ignored.
        // Without children, its own Command is the only step.
        var menus = GMPanelService.Read(
            """
            <Objects><Property Type="1" Name="City">
              <GM Desc="Rich" Command="never run"><SubCommand Command="a" /><SubCommand Command="b" /></GM>
              <GM Desc="One" Command="c" />
            </Property></Objects>
            """
        );
        Assert.Equal(
            "City: Rich a,b; One c",
            string.Join(
                '|',
                menus.Select(static menu =>
                    $"{menu.Name}: {string.Join("; ", menu.Items.Select(static item => $"{item.Name} {string.Join(',', item.Commands)}"))}"
                )
            )
        );
        Expect("can't be read");
        Assert.Empty(GMPanelService.Read("<html>"));
    }

    /// <summary>
    /// An end of -1 or one past the log means the last line. A long page reaches 50 lines further
    /// back, as from 999 to 949, and a short log is shown whole.
    /// </summary>
    [Theory]
    [InlineData(10, -1, 0, 9)]
    [InlineData(1000, -1, 949, 999)]
    [InlineData(1000, 949, 899, 949)]
    [InlineData(1000, 5000, 949, 999)]
    public void A_page_of_the_log_ends_at_the_requested_line(int lines, int end, int first, int last)
    {
        var page = LogPanel.Page(
            [.. Enumerable.Range(0, lines).Select(static line => "line " + line)],
            "#FFE300",
            ref end,
            filter: ""
        );
        // The end is passed by reference and comes back as the index of the line really shown
        // last, so 5000 becomes 999.
        Assert.Equal(
            ($"<color=#FFE300>[{first}] </color>line {first}", $"<color=#FFE300>[{last}] </color>line {last}", last),
            (page[0], page[^1], end)
        );
    }

    [Fact]
    public void An_entry_of_the_log_has_a_row_for_each_of_its_lines()
    {
        // Both kinds of line break start a new row, and 122 letters are split into 120 and 2. Only
        // the first row has the number. The filter matches the second line, yet the whole entry is
        // shown.
        var end = 0;
        Assert.Equal(
            ["<color=red>[0] </color>It broke", "   at home", new('x', 120), "xx"],
            LogPanel.Page(["It broke\r\n   at home\n" + new string('x', 122)], "red", ref end, "home")
        );
    }
}
