/*
 * Drags boxes on a canvas with a simulated pointer and records what the drag logic is told.
 * DragHandler on the source passes the drag to Logic, and a drop handler makes a box a possible
 * target. Logic writes its calls to the list that it shares with the test, so their order can be
 * checked.
 */
using System.Numerics;
using Engine;
using VexaEngine.UI.Extends;
using Xunit;

public class DragTests : UiTest
{
    readonly Canvas canvas;
    readonly List<string> heard = [];

    public DragTests() => canvas = NewCanvas();

    sealed class Logic(List<string> heard) : DragBaseLogic
    {
        protected override bool IsBeginDrag(SceneObject dragObj) => dragObj.Name != "Fixed";

        protected override void DragBeginInit(SceneObject cloneObj) => cloneObj.Name = "Floating";

        public override void OnDrop(DropHandler dropHandler) => heard.Add("drop on " + dropHandler.Name);

        public override void OnPointerEnter(DropHandler dropHandler) => heard.Add("over " + dropHandler.Name);

        public override void OnEndDrag(DropHandler? dropHandler)
        {
            heard.Add("end on " + dropHandler?.Name);
            // The floating copy must be removed here, as the test expects no "Floating" object
            // after a drag.
            EngineObject.Destroy(cloneObj);
        }
    }

    SceneObject Thing(string name, float x)
    {
        var thing = Box(name, canvas.Transform, 100, 100, x).Owner;
        thing.Add<CImage>();
        return thing;
    }

    [Fact]
    public void A_dragged_object_floats_as_a_copy_and_drops_on_a_target()
    {
        var source = Thing("Source", -200);
        var target = Thing("Target", 200);
        var logic = new Logic(heard);
        logic.Init(Thing("Template", 900));
        source.Add<DragHandler>().Logic = logic;
        source.Add<GeneralDropHandler>();
        target.Add<GeneralDropHandler>();
        var from = Hand.Middle(source);
        var to = Hand.Middle(target);
        Hand.Drag(from, to, frames: 10);
        Assert.Equal(["over Target", "drop on Target", "end on Target"], heard);
        Assert.Null(SceneView.Find("Floating"));

        heard.Clear();
        // The box is 100 wide, so 30 from its middle is still inside it.
        Hand.Drag(from, from + new Vector2(30, 0), frames: 10); // an object can't be dropped on itself
        Assert.Equal(["end on Source"], heard);
        // IsBeginDrag refuses this name, so the drag never makes a copy.
        source.Name = "Fixed";
        Hand.Drag(from, to, frames: 10);
        Assert.Null(SceneView.Find("Floating"));
    }
}
