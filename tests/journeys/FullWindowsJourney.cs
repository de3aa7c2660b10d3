using System.Numerics;
using System.Text.RegularExpressions;

/// <summary>The windows of a player who has played for weeks, full of heroes, items, friends and letters.</summary>
public sealed class FullWindowsJourney : ServerJourney
{
    const int Friends = 24;
    const int Letters = 40;
    const int OfEach = 1234;

    int scrolled;

    [Fact]
    public void Every_list_reaches_its_end_and_escape_closes_every_window()
    {
        BeginNewRole();
        FillTheBag();
        EveryWindow.PrepareWorld(Server);
        MeetFriends();
        // Wait for the celebrations of everything that was won, and close them.
        Player.Wait(2);
        API.UIService.CloseAllNormalUI();
        var wrong = new List<string>();
        EveryWindow.Open(Player, [], window =>
        {
            foreach (var page in Pages(window.Name))
                wrong.AddRange(
                    StuckLists(page).Select(list => $"{window.Name}: the wheel does not bring {list} to its end")
                );

            window.Open();
            Player.Wait(0.5);
            var copies = Regex.Count(SceneView.Tree(null), $@"^\s*{window.Name} \[Canvas\]", RegexOptions.Multiline);
            if (copies != 1)
                wrong.Add($"{window.Name}: opened twice, there are {copies}");

            // Windows that celebrate or ask something wait for each other. If such a window was opened twice, it must
            // be closed twice.
            for (var turns = API.UIService.IsTurnTaken ? 2 : 1; turns > 0; turns--)
            {
                Player.Do("key escape");
                Player.Wait(0.5);
            }
            if (SceneView.Find(window.Name) is not null)
                wrong.Add($"{window.Name}: Escape does not close it");
            if (Player.TakeError() is { } error)
                wrong.Add($"{window.Name}: {error}");
        });
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
        // If fewer lists can be scrolled, the windows weren't full enough for this test.
        Assert.InRange(scrolled, 40, int.MaxValue);
    }

    /// <summary>Returns the window as it opens, and then on each of its tabs.</summary>
    IEnumerable<SceneObject> Pages(string window)
    {
        yield return SceneView.Find(window)!;
        var tabs = PartsOf<CToggle>(window);
        foreach (var tab in tabs.Where(static tab => tab is { isOn: false, Interactable: true, group: not null }))
        {
            // Skip a tab that is scrolled out of view, or that another tab has removed.
            if (!tab.Alive || !tab.Owner.Active || !IsInReach(tab))
                continue;
            Hand.Tap(tab.Owner);
            Player.Wait(0.4);
            if (SceneView.Find(window) is not { } now)
                yield break;
            yield return now;
        }
    }

    /// <summary>
    /// Turns the mouse wheel over each list of the window, inner lists first. Returns the lists that don't reach their
    /// end.
    /// </summary>
    IEnumerable<string> StuckLists(SceneObject window)
    {
        const int notches = 60;
        const int mostPages = 10;
        var lists = new List<ScrollView>();
        window.ListBelow(lists);
        lists.Reverse();
        foreach (var list in lists)
        {
            if (list.Content is null || IsAtEnd(list) || !IsInReach(list))
                continue;
            scrolled++;
            // The wheel also moves horizontal lists. But inside of another list it must be turned sideways, because it
            // would otherwise move the outer list.
            var way =
                !list.Vertical && list.Transform.Parent?.Owner.GetAbove<ScrollView>() is not null
                    ? new Vector2(600, 0)
                    : new(0, -600);
            // Some lists request their next page when their end is reached.
            for (var pages = 0; pages < mostPages && !IsAtEnd(list); pages++)
            {
                for (var i = 0; i < notches && !IsAtEnd(list); i++)
                    Hand.TurnWheel(list.Owner, way);
                Player.Wait(0.3);
            }
            if (!IsAtEnd(list))
                yield return list.Owner.Name;
        }
    }

    static bool IsAtEnd(ScrollView list)
    {
        const float nearly = 0.01f;
        if (list is LoopScrollRect loop)
            return loop.IsAtEnd;
        var box = (list.Viewport ?? (CanvasRect)list.Transform).Rect;
        var content = list.Content!.Rect;
        return list.Vertical
            ? content.Height <= box.Height || list.NormalizedPosition.Y < nearly
            : content.Width <= box.Width || list.NormalizedPosition.X > 1 - nearly;
    }

    /// <summary>Returns whether the mouse can reach the part. Its cell may be scrolled out of view.</summary>
    static bool IsInReach(Component part)
    {
        for (var hit = Pointers.At(Hand.Middle(part.Owner))?.Transform; hit is not null; hit = hit.Parent)
            if (hit == part.Transform)
                return true;
        return false;
    }

    /// <summary>Gives the player all heroes and items that exist, and much money.</summary>
    void FillTheBag() =>
        Server.Loop.Ask(() =>
        {
            foreach (var thing in GameTables.Get<HeroConfig>().Rows)
                Rewards.Give(Anna, [Rewards.One(thing.ID, (int)thing.ItemType == 0 ? 1 : OfEach)]);
            foreach (var money in Anna.Role.Currencies)
                money.Value = 9_876_543_210L;
        });

    /// <summary>Gives the player many friends, and long letters.</summary>
    void MeetFriends() =>
        Server.Loop.Ask(() =>
        {
            for (var i = 0; i < Friends; i++)
            {
                Newcomer.EnsurePlayer(Server, $"friend{i}", $"Maximiliane{(char)('A' + i)}");
                Acquaintances.Add(Anna.Role.Friends, Server.World.PlayerOf($"friend{i}")!);
            }
            var text = string.Join(
                "\n\n",
                Enumerable
                    .Range(1, 25)
                    .Select(static line => $"{line}. Whoever reads a letter to its end knows how it ends.")
            );
            for (var i = 0; i < Letters; i++)
                Mails.Send(
                    Anna,
                    SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM,
                    "The Chancellery",
                    $"A letter with a long title that nobody reads whole, {i}",
                    text,
                    Server.Clock.Now - i,
                    new Drop(DropKind.Item, "Chest3", 2),
                    new Drop(DropKind.Money, "Copper", 2_000_000_000)
                );
        });
}
