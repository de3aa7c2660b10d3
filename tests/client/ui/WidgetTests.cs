/*
 * Builds single widgets on a test canvas and checks their state after calls from code and after
 * simulated taps, pointer moves and holds. The constructor creates the canvas once the login scene
 * is ready, and New and Image place widgets on it. Steps runs frames wherever a widget needs them
 * for its layout, loading or clock, so its place between the other calls matters. Callbacks mostly
 * append to a string or list, which lets one comparison check both the number and the order of
 * events.
 */
using System.Numerics;
using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Tools;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of the texts, pictures and buttons that windows are made of.</summary>
public class WidgetTests : UiTest
{
    const string Blank = "UI_Common_Blank";
    const string Normal = "UI_Common_Button2_Nor";
    const string Selected = "UI_Common_Button2_Sel";

    readonly Canvas canvas;

    public WidgetTests() => canvas = NewCanvas();

    /// <summary>
    /// Puts the component on a new object named after its type. Widgets without a given position
    /// all lie in the middle of the canvas, so a test that taps several of them must spread them
    /// out with x or y.
    /// </summary>
    T New<T>(float width = 100, float height = 100, float x = 0, float y = 0)
        where T : Component, new()
    {
        var box = Box(typeof(T).Name, canvas.Transform, width, height, x, y);
        return box.Owner.Add<T>();
    }

    CImage Image(string sprite, float x = 0)
    {
        var image = New<CImage>(x: x);
        image.AtlasPath = AtlasManager.Common;
        image.SpriteName = sprite;
        // Loads the sprite at once, so tests can read it without running a frame first.
        image.ForceReconstruct();
        return image;
    }

    [Fact]
    public void A_text_set_by_code_replaces_the_text_key()
    {
        var text = New<CText>();
        text.UIString = "UI_CreatArmy";
        Assert.Equal(API.Text.GetUIString("UI_CreatArmy"), text.text);
        // Without this, the comparison above would also pass if both texts were empty.
        Assert.NotEqual("", text.text);
        text.text = "Written";
        Assert.Equal(("Written", ""), (text.text, text.UIString));
    }

    [Theory]
    [InlineData("", "abcdefg", "abcde")]
    [InlineData("ab", "\u57CE\u57CE", "ab\u57CE")]
    [InlineData("abcdefg", "h", "abcde")]
    public void A_text_that_is_too_long_is_cut_to_the_free_room(string before, string written, string read)
    {
        var field = New<CInputField>();
        // Width isn't the number of characters: each of the two Chinese characters takes 2. After
        // "ab" the first one brings the width to 4 and the second would make it 6, so it is
        // dropped. In the third case the earlier text is already too long, so it is cut as well
        // and nothing of "h" fits.
        field.MaxWidth = 5;
        field.Text = before;
        field.Insert(written);
        Assert.Equal(read, field.Text);
    }

    [Fact]
    public void An_image_shows_sprites_by_name_and_a_copy_shows_the_same()
    {
        var image = Image(Normal);
        // ChangeSprite only sets the override and leaves the image's own sprite alone. That is why
        // an empty name further down can remove the override again.
        image.ChangeSprite(Selected);
        Assert.Equal((Selected, Normal), (image.OverrideSprite!.Name, image.Sprite!.Name));
        Assert.Equal(Selected, EngineObject.Copy(image, canvas.Transform).OverrideSprite!.Name);
        image.SetGray(isGray: true);
        Assert.True(MaterialExtension.IsGray(image.Material));
        image.SetGray(isGray: false);
        Assert.False(MaterialExtension.IsGray(image.Material));
        image.ChangeSprite("");
        Assert.Null(image.OverrideSprite);
        // The first Discrete has something to let go of and returns true, the second finds nothing
        // left. Reconstruct then brings back the sprite by its name.
        Assert.Equal((true, false), (image.Discrete(), image.Discrete()));
        Assert.True(image.Reconstruct() && image.Sprite!.Name == Normal);
        Expect("GetAtlas Faild ,this Atlas Name:NoSuchAtlas");
        image.ChangeAtlasSprite("NoSuchAtlas", Selected);
    }

    [Fact]
    public void A_tab_keeps_a_sprite_set_by_code_after_the_pointer_has_left()
    {
        var image = Image(Normal);
        var button = image.Owner.Add<CButton>();
        button.Style = PressStyle.Swap;
        button.Sprites.Highlighted = Blank;
        Steps(1);
        // The sprite set by code differs from the one the image started with, so the check after
        // the pointer has left shows which of the two the button restores.
        image.ChangeSprite(Selected);
        Hand.Point(Hand.Middle(button.Owner));
        Assert.Equal(Blank, image.CurSpriteName);
        Hand.Point(Vector2.Zero);
        Assert.Equal(Selected, image.CurSpriteName);
        // A selected tab ignores the highlight, so the same pointer move now leaves the sprite as
        // it is.
        button.Sprites.IsSelectedTab = true;
        Hand.Point(Hand.Middle(button.Owner));
        Assert.Equal(Selected, image.CurSpriteName);
    }

    [Fact]
    public void Only_one_switch_of_a_group_is_on()
    {
        var group = New<CToggleGroup>();
        var toggles = Enumerable
            .Range(0, 3)
            .Select(i =>
            {
                // Gives the positions -100, 0 and 100, so switches that are 100 wide lie side by
                // side and a tap reaches just one.
                var toggle = New<CToggle>(x: i * 100 - 100);
                toggle.Owner.Add<CImage>();
                toggle.SetToogleIndex(i);
                toggle.group = group;
                return toggle;
            })
            .ToArray();
        var changes = "";
        // Listening starts after the group is complete, so changes during the setup aren't
        // recorded.
        foreach (var toggle in toggles)
            toggle.onValueChanged.Add(t => changes += $"{t.ToggleIndex}{(t.isOn ? "+" : "-")} ");

        group.SelectedIndex(1);
        Assert.Equal([1], group.GetSelectedIndex());
        Hand.Tap(toggles[2].Owner);
        Assert.Equal([2], group.GetSelectedIndex());
        Hand.Tap(toggles[2].Owner); // the last one stays on
        Assert.Equal([2], group.GetSelectedIndex());
        // Selecting 1 gives "1+ ". Tapping 2 switches the old one off before the new one on, "1-
        // 2+ ". Tapping 2 again reports "2+ " once more without an "off" in between.
        Assert.Equal("1+ 1- 2+ 2+ ", changes);
        group.SetAllTogglesOff();
        Assert.Empty(group.GetSelectedIndex());
    }

    [Fact]
    public void A_switch_can_be_selected_before_its_cell_exists()
    {
        var group = New<CToggleGroup>();
        var changes = 0;
        group.OnNotifyToggleOnEvent.Add(_ => changes++);
        // No switch has this index yet, so the group has to remember it. The cell turns on when it
        // receives index 7, and the event is sent once.
        group.SelectedIndex(7);
        var cell = New<CToggle>();
        cell.group = group;
        cell.SetToogleIndex(7);
        Assert.Equal((true, 1), (cell.isOn, changes));
        cell.SetToogleIndex(8); // the list moved, and its cell shows another entry
        Assert.False(cell.isOn);
        Assert.Equal([7], group.GetSelectedIndex());
        // The group still had 7 selected while the cell showed entry 8. Coming back turns the cell
        // on again without a second event, so scrolling doesn't look like a new choice.
        cell.SetToogleIndex(7);
        Assert.Equal((true, 1), (cell.isOn, changes));
    }

    [Fact]
    public void Tabs_beyond_the_limit_are_locked()
    {
        var row = Box("Tabs", canvas.Transform, 300, 50);
        // The row stays inactive until its three tabs and the group are in place, so the group
        // finds them complete when it wakes up.
        row.Owner.SetActive(false);
        for (var i = 0; i < 3; i++)
        {
            var tab = Box("Tab" + i, row, 90, 50, i * 100 - 100).Owner;
            var image = tab.Add<CImage>();
            image.AtlasPath = AtlasManager.Common;
            image.SpriteName = Normal;
            tab.Add<CButton>();
            // The first child of a tab serves as its red point, which starts hidden and is checked
            // below as row[1][0] and row[2][0].
            Box("CImage", tab.Transform, 10, 10).Owner.SetActive(false);
        }
        var tabs = row.Owner.Add<CustomToggleGroup>();
        row.Owner.SetActive(true);
        var chosen = "";
        tabs.Register(i => chosen += i);
        Steps(1);
        Hand.Tap(row[1].Owner);
        tabs.UseLimt = true;
        // With a limit of 2, the tabs 0 and 1 are open and tab 2 is locked. Tapping tab 2 reports
        // nothing and keeps its normal sprite, and its red point stays hidden even when it is
        // asked for. A limit of 9 is refused, as there are only three tabs.
        tabs.SetLimtCount(2);
        Hand.Tap(row[2].Owner);
        Assert.Equal(
            ("1", Selected, Normal),
            (chosen, row[1].Owner.Get<CImage>()!.CurSpriteName, row[2].Owner.Get<CImage>()!.CurSpriteName)
        );
        tabs.SetRedPoint(index: 1, show: true);
        tabs.SetRedPoint(index: 2, show: true);
        Assert.Equal((true, false), (row[1][0].Owner.Active, row[2][0].Owner.Active));
        Assert.False(tabs.SetLimtCount(9));
    }

    /// <summary>
    /// A short press never counts as held. A long one is reported a single time between down and
    /// up, although it lasts many frames.
    /// </summary>
    [Theory]
    [InlineData(0.1f, "down up ")]
    [InlineData(1f, "down held up ")]
    public void A_button_reports_once_that_it_is_held(float seconds, string expected)
    {
        var button = New<CPressTimeButton>();
        button.Owner.Add<CImage>();
        var heard = "";
        button.onClickDown.Add(() => heard += "down ");
        button.onPress.Add(() => heard += "held ");
        button.onCUp.Add(() => heard += "up ");
        Hand.Hold(button.Owner, seconds);
        Assert.Equal(expected, heard);
    }

    [Fact]
    public void Links_in_a_text_can_be_tapped_on_each_of_their_lines()
    {
        // The box is narrow enough to break the link over several lines, so it needs more than one
        // area that can be tapped.
        var text = New<ImageText>(200, 200);
        text.alignment = TextAnchor.UpperLeft;
        text.text = "Go <a href=42>now to the far city of Velmora</a> or stay";
        Assert.Equal("Go now to the far city of Velmora or stay", text.VisibleText);
        var heard = new List<string>();
        text.onHrefClick.Add((name, _) => heard.Add(name));
        text.onHrefClickNone.Add(_ => heard.Add("none"));
        Steps(1);
        // Positions count visible characters, without the tag. 5 is the "w" of "now", 29 is the
        // "m" of "Velmora" near the end of the link, and 38 is the "t" of "stay", which lies
        // outside it and reports "none".
        Tap(5);
        Tap("Go now to the far city of Vel".Length);
        Tap("Go now to the far city of Velmora or s".Length);
        Assert.Equal(["42", "42", "none"], heard);
        Assert.InRange(text.Links[0].boxes.Count, 2, 4);

        void Tap(int character)
        {
            // Takes the middle of the character's box at the height of the text's own origin line
            // of coordinates, then converts it from the text to the world and on to the screen,
            // where taps happen.
            var box = text.Boxes[character];
            var position = CanvasRect.ToScreen(text.Box.PointToWorld(new((box.Min + box.Max) / 2, 0)), canvas.Camera);
            Hand.Tap(position);
        }
    }

    [Fact]
    public void An_input_field_shows_tags_as_they_are_typed()
    {
        var field = New<CInputField>();
        var text = New<ImageText>();
        // The same kind of text hides its tags when it stands alone. As the label of an input
        // field it must show them, or the player couldn't see what is being edited.
        field.Label = text;
        field.Text = "<a href=42>home</a>";
        Steps(1);
        Assert.Equal(field.Text, text.VisibleText);
    }

    [Fact]
    public void A_text_can_contain_small_pictures()
    {
        var box = Box("Text", canvas.Transform, 400, 100);
        new SceneObject("Pictures", box).Add<ImageGraphic>();
        var text = box.Owner.Add<ImageText>();
        text.text = $"A<quad name={Selected} size=30 width=2 />B<quad name=no_such size=30 width=1 />";
        var picture = Assert.Single(text.Images)[0];
        // The width in the tag is a factor of the size: 30 times 2 gives 60 by 30. The index is 1
        // because the picture follows the single letter "A".
        Assert.Equal((new Vector2(60, 30), 1), (picture.size, picture.index));
        Assert.Equal(60, text.GetImageRect(picture).Width);
    }

    [Theory]
    [InlineData(50, 0, 0, false)] // a circle of 50 in the middle
    [InlineData(50, 60, 0, true)]
    [InlineData(0, 20, 10, false)] // a rectangle of 40 by 20: its edge is still open
    [InlineData(0, 21, 0, true)]
    public void Touches_go_through_a_hole(float radius, float x, float y, bool taken)
    {
        var cover = New<HoleImage>(400, 400);
        cover.Texture = Texture.White;
        // A radius of 0 selects the rectangle. It reaches 20 to each side and 10 up and down from
        // the middle, so the corner at 20, 10 is still open and 21 is taken by the cover.
        if (radius > 0)
            cover.SetHole(Vector2.Zero, radius);
        else
            cover.SetHoleRect(default, fw: 40, fh: 20);
        Steps(1);
        Assert.Equal(taken, ReferenceEquals(cover.Owner, Pointers.At(Hand.Middle(canvas.Owner) + new Vector2(x, y))));
    }

    [Fact]
    public void A_hole_keeps_its_place_in_a_cover_that_is_stretched()
    {
        var cover = New<HoleImage>(400, 200);
        // The result is a share of the cover's size: 40 of 400 and 20 of 200 are both 0.1, so the
        // hole reaches from 0.45 to 0.55 around the middle.
        Assert.Equal(new Vector4(0.45f, 0.45f, 0.55f, 0.55f), cover.GetCircle(Vector2.Zero, fw: 40, fh: 20));
        cover.Box.AnchorMin = Vector2.Zero;
        cover.Box.AnchorMax = Vector2.One;
        // With stretched anchors the size comes from the canvas and SizeDelta is zero, so the
        // share has to be worked out from the real size.
        cover.Box.SizeDelta = Vector2.Zero;
        Assert.InRange(cover.GetCircle(Vector2.Zero, fw: 40, fh: 20).X, 0.4f, 0.5f);
    }

    [Fact]
    public void A_later_photo_overtakes_an_earlier_one_and_a_missing_one_is_replaced()
    {
        var photo = New<CPhotoImage>();
        var heard = "";
        // This request is replaced before any frame runs, so its callback must never be heard.
        photo.SetTexture("default", "Avatar", (ok, _) => heard += "first ");
        photo.SetTexture("NoSuchHero", "Avatar", (ok, _) => heard += "second ");
        Expect("CPhotoImage::OnLoadedAtlasComplete textureAtlas is null. textureName = NoSuchHero");
        Steps(10);
        Assert.Equal(("second ", "default"), (heard, photo.OverrideSprite!.Name));
        // An empty name answers at once, without a frame, reports false and removes the picture.
        photo.SetTexture("default", spriteName: "", (ok, _) => heard += ok);
        Assert.Equal(("second False", null), (heard, photo.OverrideSprite));
    }

    [Fact]
    public void A_countdown_follows_the_servers_clock_through_a_pause()
    {
        LoadTexts();
        var now = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        // Replaces the clock with a local variable, so the test moves time by changing now.
        GameTime.WallClock = () => now;
        var text = New<CText>();
        var endCount = 0;
        var duration = new TimeSpan(days: 1, hours: 1, minutes: 1, seconds: 1);
        Countdown.Start(text, GameTime.GetServerTimestamp + (long)duration.TotalSeconds, () => endCount++);
        Assert.Equal("1d\u00A001:01:01", text.text);
        now = now.AddDays(1);
        Steps(1);
        Assert.Equal("01:01:01", text.text);
        text.Owner.SetActive(false);
        // The end passes while the text is inactive, and nothing is reported yet. Once it is
        // active again the end must be reported exactly once, which is why three frames run
        // instead of one.
        now = now.AddDays(1);
        Steps(1);
        Assert.Equal(0, endCount);
        text.Owner.SetActive(true);
        Steps(3);
        Assert.Equal(("00:00:00", 1), (text.text, endCount));
    }
}
