/*
 * Drives a scrolling strip of 20 cards with a simulated mouse. The constructor builds a canvas, a
 * window, the strip and two pools, one for the cells that show a card and one for the holders that
 * give each card its place. Every test starts from that strip, scrolled to its start, and then
 * turns the wheel, drags or refreshes it. Card and CardDrag are minimal cell and drag classes that
 * leave traces in names and fields for the tests to read.
 */
using System.Numerics;
using Engine;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of a strip of overlapping cards that can be scrolled, and from which cards can be dragged.</summary>
public class CardStripTests : UiTest
{
    public sealed class Card : ScrollCellBase
    {
        public override void Init() { }

        public override void SetData(object? value)
        {
            base.SetData(value);
            // The name shows which value the cell was last filled with.
            Name = "Card" + value;
        }
    }

    sealed class CardDrag : ScrollDragBaseLogic
    {
        protected override bool IsBeginDrag(SceneObject dragObj) => true;

        /// <summary>
        /// Gives the copy that follows the pointer a name by which the tests can find it in the
        /// scene.
        /// </summary>
        protected override void DragBeginInit(SceneObject cloneObj) => cloneObj.Name = "Pulled " + data;

        /// <summary>
        /// Runs in the middle of a drag, and only once, because OnDraging clears it after the first
        /// call.
        /// </summary>
        public Action? WhileDragging;
        public object? ReleasedCard;
        public bool IsDropped;

        public override void OnDrop(DropHandler dropHandler) => IsDropped = true;

        public override void OnDraging(CanvasRect rectTransform, PointerData eventData)
        {
            WhileDragging?.Invoke();
            WhileDragging = null;
        }

        /// <summary>
        /// Keeps the value that the drag itself remembers, which can differ from data if the holder
        /// was filled again meanwhile.
        /// </summary>
        public override void OnEndDrag(DropHandler? dropHandler) => ReleasedCard = draggedData;
    }

    const int WindowWidth = 600;
    const int WindowHeight = 200;
    const int CardSize = 150;

    readonly CHorizontalCardLayoutGroup strip;
    readonly CScrollRect scroll;

    public CardStripTests()
    {
        var window = Box("Window", NewCanvas().Transform, WindowWidth, WindowHeight);
        window.Owner.Add<CImage>();
        scroll = window.Owner.Add<CScrollRect>();
        scroll.Vertical = false;
        var content = Box("Strip", window, WindowWidth, WindowHeight);
        // Anchor and pivot lie on the left edge, so the content's X is the scroll distance itself:
        // 0 at the start and negative after scrolling on.
        content.AnchorMin = new(0, 0.5f);
        content.AnchorMax = new(0, 0.5f);
        content.Pivot = new(0, 0.5f);
        content.AnchoredPosition = default;
        scroll.Content = content;
        // The strip is added while its object is inactive and gets its window, pools and curve
        // before it is switched on, so it never runs half set up.
        content.Owner.SetActive(false);
        strip = content.Owner.Add<CHorizontalCardLayoutGroup>();
        strip.scrollRect = scroll;
        strip.viewPort = window;
        scroll.CardLayoutGroup = strip;
        strip.PrefabPool = Pool("Cell", window, o => o.Add<CImage>());
        strip.ElementPool = Pool("Holder", window, o =>
        {
            o.Add<CImage>();
            o.Add<Element>().drag = o;
            o.Add<ScrollDrag>();
        });
        // The curve is highest in the middle of the window.
        strip.animationCurve = new(new(0, 0.3f), new(0.5f, 1), new(1, 0.3f));
        content.Owner.SetActive(true);
        // The cell and drag classes are set before the cards are filled, since filling needs them.
        strip.SetCellClass<Card>();
        strip.SetDragLogic<CardDrag>();
        strip.SetObjectsToFill(Enumerable.Range(0, 20).ToList());
        strip.RefreshCells();
        strip.ResetPos(CHorizontalCardLayoutGroup.Start);
        Steps(2);
    }

    static ScrollRectPool Pool(string name, Transform parent, Action<SceneObject> make)
    {
        var home = Box(name + "s", parent, 1, 1).Owner;
        // As with the strip, the home stays inactive until the pool knows its name and template.
        home.SetActive(false);
        var template = Box(name, home.Transform, CardSize, CardSize).Owner;
        if (template.Transform is CanvasRect box)
            box.AnchorMin = box.AnchorMax = new(0, 0.5f);
        make(template);
        var pool = home.Add<ScrollRectPool>();
        pool.PoolName = name;
        pool.poolObjectPrefab = template;
        home.SetActive(true);
        // The template gets its own inactive flag, because its home is active from here on and
        // would otherwise show it.
        template.SetActive(false);
        return pool;
    }

    [Fact]
    public void Only_cards_in_sight_have_a_cell_and_the_middle_one_lies_on_top()
    {
        var filledCount = strip.Elements.Count(e => e.Cell is not null);
        Assert.Equal(20, strip.Elements.Count);
        // Four cards of 150 fit side by side in 600. Overlap allows more, but far fewer than 20.
        Assert.InRange(filledCount, 4, 12);
        // Later siblings are drawn over earlier ones, so the card highest on the curve needs the
        // highest index.
        Assert.Equal(
            strip.Elements.MaxBy(e => e.parabola)!.Transform.IndexInParent,
            strip.Elements.Max(e => e.Transform.IndexInParent)
        );
        Assert.Equal(filledCount, strip.PrefabPool!.InUse);
        strip.ClearCells();
        Assert.Equal((0, 0), (strip.PrefabPool.InUse, strip.ElementPool!.InUse));
    }

    /// <summary>Cards can be positioned by their middle, or by their left edge as hero cards are.</summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(0f)]
    public void Each_card_shows_as_long_as_any_of_it_is_in_sight_while_the_wheel_turns(float pivot)
    {
        foreach (var element in strip.Elements)
            ((CanvasRect)element.Transform).Pivot = new(pivot, 0.5f);
        // Small turns of 31 let cards cross both edges of the window at different positions.
        for (var notch = 0; notch < 8; notch++)
        {
            Hand.TurnWheel(scroll.Owner, new(0, -31));
            foreach (var element in strip.Elements)
            {
                // The left edge in window coordinates. With pivot 0.5, a card at 75 in an
                // unscrolled strip starts at 75 - 75 = 0.
                var left = element.anchoredPosition.X + scroll.Content!.AnchoredPosition.X - pivot * CardSize;
                // At -150 or 600 a card only touches the window's edge, and then it must have no
                // cell.
                Assert.Equal(left is > -CardSize and < WindowWidth, element.Cell is not null);
            }
        }
        // Proves that the wheel moved the strip. Without this, the loop could pass on a strip that
        // stands still.
        Assert.True(scroll.Content!.AnchoredPosition.X < -200);
    }

    [Fact]
    public void A_strip_stays_the_same_after_another_window_has_shown_one()
    {
        var shownCards = ShownCards();
        var otherWindow = Box("Other", scroll.Transform.Parent!, CardSize, WindowHeight);
        otherWindow.AnchoredPosition = new(400, 0);
        var otherStrip = Box("OtherStrip", otherWindow, CardSize, WindowHeight).Owner;
        otherStrip.SetActive(false);
        // This strip has a window of 150 instead of 600. Anything the two strips shared would show
        // up as changed positions or cards in the first.
        otherStrip.Add<CHorizontalCardLayoutGroup>().viewPort = otherWindow;
        otherStrip.SetActive(true);
        strip.RefreshCells();
        Assert.Equal(shownCards, ShownCards());

        List<(string, float)> ShownCards() =>
            [.. strip.Elements.Where(e => e.Cell is not null).Select(e => (e.Name, e.anchoredPosition.X))];
    }

    [Fact]
    public void A_card_cannot_be_dropped_on_an_object_in_the_strip()
    {
        // The card in the middle is on top, so the pointer is sure to grab it and not a neighbor.
        var card = strip.Elements.MaxBy(e => e.parabola)!;
        var drag = (CardDrag)card.Owner.Get<ScrollDrag>()!.Logic!;
        var middle = Hand.Middle(card.Owner);
        Hand.Drag(middle, middle + new Vector2(0, 100), frames: 10);
        // The target is a sibling of the window and appears only after the first drag, so that the
        // second is the one that ends on it.
        var target = Box("Place", scroll.Transform.Parent!, CardSize, CardSize);
        target.Owner.Add<CImage>();
        target.Owner.Add<DropHandler>();
        target.AnchoredPosition = new(-200, 0);
        Steps(2);
        Hand.Drag(middle, Hand.Middle(target.Owner), frames: 10);
        Assert.False(drag.IsDropped);
    }

    [Fact]
    public void A_drag_to_the_side_moves_the_strip_and_one_upwards_pulls_a_card_out()
    {
        var card = strip.Elements.MaxBy(e => e.parabola)!;
        var middle = Hand.Middle(card.Owner);
        Hand.Drag(middle, middle - new Vector2(100, 0), frames: 10);
        // The range is wide because the strip need not follow the pointer exactly and may roll on
        // after release.
        Assert.InRange(scroll.Content!.AnchoredPosition.X, -200, -60);
        Assert.Null(SceneView.Find("Pulled"));
        // Lets the strip come to rest. After that another card may be in the middle, so it is
        // looked up again.
        Steps(120);
        middle = Hand.Middle(strip.Elements.MaxBy(e => e.parabola)!.Owner);
        Hand.Drag(middle, middle + new Vector2(0, 100), frames: 10);
        Assert.Contains("Pulled ", SceneView.Tree());
    }

    [Fact]
    public void A_dragged_card_stays_the_same_when_the_strip_refreshes()
    {
        var card = strip.Elements[3];
        var drag = (CardDrag)card.Owner.Get<ScrollDrag>()!.Logic!;
        // Refills the strip while the card is in the air, the moment at which its holder could be
        // given other data.
        drag.WhileDragging = strip.RefreshCells;
        var middle = Hand.Middle(card.Owner);
        Hand.Drag(middle, middle + new Vector2(0, 100), frames: 10);
        // Values run from 0, so the fourth element holds 3.
        Assert.Equal(3, drag.ReleasedCard);
    }

    [Fact]
    public void A_strip_without_hidden_cards_lets_them_be_pulled_out_in_every_direction()
    {
        // Two cards take at most 300 of the 600, so there is nothing to scroll to.
        strip.SetObjectsToFill(new List<int> { 1, 2 });
        strip.RefreshCells();
        strip.ResetPos(CHorizontalCardLayoutGroup.Start);
        Steps(2);
        var middle = Hand.Middle(strip.Elements[0].Owner);
        // Almost sideways. In the full strip such a drag would scroll, but here it must pull the
        // card out.
        Hand.Drag(middle, middle + new Vector2(100, 10), frames: 10);
        Assert.Contains("Pulled ", SceneView.Tree());
    }
}
