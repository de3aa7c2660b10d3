using System.Numerics;

namespace Engine;

/// <summary>
/// A control for choosing one of several options from a list that opens on top of everything else. The list is a copy
/// of a hidden template, whose first button is copied for each option.
/// </summary>
public class Dropdown : Pressable, IClick, ISubmit
{
    static readonly Vector2 middle = new(0.5f);

    [Saved]
    int value;

    [Saved]
    Label? caption;
    SceneObject? list;
    SceneObject? backdrop;

    [Saved]
    public List<string> Options { get; set; } = [];
    public int Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            if (this.value == value)
                return;
            this.value = value;
            Refresh();
            Changed.Raise(value);
        }
    }

    /// <summary>Raised when the value changes, by the player or by code.</summary>
    public Signal<int> Changed { get; } = new();

    /// <summary>The label that shows the chosen option.</summary>
    public Label? Caption
    {
        get => caption;
        set
        {
            caption = value;
            Refresh();
        }
    }

    [Saved]
    public CanvasRect? Template { get; set; }

    /// <summary>Updates the caption. Call this after changing <see cref="Options"/>.</summary>
    public void Refresh()
    {
        if (caption is not null)
            caption.Text = value < Options.Count ? Options[value] : "";
    }

    public void Open()
    {
        if (list is { Alive: true } || Template is not { Alive: true } || Canvas is not { } canvas)
            return;
        var top = canvas.Root.Box;
        backdrop = new SceneObject("Behind", top);
        var backdropBox = (CanvasRect)backdrop.Transform;
        backdropBox.AnchorMin = Vector2.Zero;
        backdropBox.AnchorMax = Vector2.One;
        backdropBox.SizeDelta = Vector2.Zero;
        backdrop.Add<Picture>();
        backdrop.Add<Button>().Clicked.Add(Close);

        list = Copy(Template.Owner, Template.Parent);
        var box = (CanvasRect)list.Transform;
        // Under the new parent the anchors would give another position and size, so replace them first.
        var size = box.Size;
        var position = box.Position;
        box.AnchorMin = middle;
        box.AnchorMax = middle;
        box.SizeDelta = size;
        list.Transform.SetParent(top);
        box.Position = position;
        list.SetActive(true);
        if (box.Owner.GetBelow<Button>(inactiveToo: true) is { } firstRow)
        {
            FillList(firstRow);
            FitList(box, (CanvasRect)firstRow.Box.Parent!, top);
        }
        Opened = this;
    }

    public void Close()
    {
        Destroy(list);
        Destroy(backdrop);
        // Destroyed objects stay until the end of the frame. Deactivate them, so that they take no more touches.
        list?.SetActive(false);
        backdrop?.SetActive(false);
        list = null;
        backdrop = null;
        if (ReferenceEquals(Opened, this))
            Opened = null;
    }

    public virtual void OnPointerClick(PointerData e)
    {
        if (e.Button == PointerButton.Primary)
            OnSubmit();
    }

    public virtual void OnSubmit()
    {
        if (Running && Interactable)
            Open();
    }

    /// <summary>The dropdown whose list is open. Escape closes it before anything else.</summary>
    internal static Dropdown? Opened { get; private set; }

    private protected override void WhenSwitched()
    {
        if (!Running && list is not null)
            Close();
        base.WhenSwitched();
    }

    /// <summary>Fills the list with a row for each option: the first row, and copies of it.</summary>
    void FillList(Button firstRow)
    {
        var rows = firstRow.Box.Parent!;
        for (var i = 0; i < Options.Count; i++)
        {
            var optionIndex = i;
            var row = i == 0 ? firstRow : Copy(firstRow, rows);
            if (row.Owner.GetBelow<Label>(inactiveToo: true) is { } label)
                label.Text = Options[i];
            row.Clicked.Add(() =>
            {
                Value = optionIndex;
                Close();
            });
            row.Owner.SetActive(true);
            if (i == value && !Pointers.SelectedByPress)
                Pointers.Select(row.Owner);
        }
        if (Options.Count == 0)
            firstRow.Owner.SetActive(false);
    }

    /// <summary>Makes the list no higher than its rows, and opens it upwards if there is no room below.</summary>
    void FitList(CanvasRect box, CanvasRect rows, CanvasRect top)
    {
        Canvases.LayOutNow(rows);
        var margins = ReferenceEquals(rows, box) ? 0 : Math.Abs(rows.AnchoredPosition.Y) * 2;
        box.Size = box.Size with { Y = Math.Min(box.Size.Y, Canvases.Preferred(rows, Axis.Vertical) + margins) };
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        var bottom = top.PointToLocal(corners[0]).Y;
        if (bottom < top.Rect.Y)
            box.Position += top.PointToWorld(new(0, box.Size.Y + Box.Size.Y, 0)) - top.PointToWorld(default);
    }
}
