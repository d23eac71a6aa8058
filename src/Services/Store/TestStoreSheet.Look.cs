using SkiaSharp;

namespace Services;

partial class TestStoreSheet
{
    const float Height = 760;
    const float Margin = 64;
    const float InnerWidth = 1080 - 2 * Margin;
    const float ButtonWidth = (InnerWidth - 32) / 2;

    static readonly SKColor ink = SKColor.Parse("#20242B");
    static readonly SKColor grey = SKColor.Parse("#667080");

    Label title;
    Label price;

    public Button BuyButton { get; private set; }

    public Button CancelButton { get; private set; }

    public Button FailButton { get; private set; }

    protected override void BuildLook()
    {
        Object.Add<WideScenery>();
        Picture.Add(Object, new Dimming(new SKSize(Screen.Width, Screen.Height)), "Dimming").Object.Transform.PlaceAt(0, 0, Screen.Width, Screen.Height);
        var sheet = AddBox(Object, SKColors.White, 0, Screen.Height - Height, Screen.Width, Height);
        var notice = AddBox(sheet, SKColor.Parse("#FFE45C"), 0, 0, Screen.Width, 116);
        AddText(notice, Texts.Get("Store_TestNotice"), 40, ink, Margin, 0, InnerWidth, 116);

        title = AddText(sheet, "", 56, ink, Margin, 180, 660, 130);
        title.Align = TextAlign.Left;
        price = AddText(sheet, "", 56, ink, Margin + 680, 180, InnerWidth - 680, 130);
        price.Align = TextAlign.Right;
        AddBox(sheet, SKColor.Parse("#DDE1E7"), Margin, 350, InnerWidth, 3);

        CancelButton = AddButton(sheet, Texts.Get("Store_Cancel"), SKColor.Parse("#E8EBF0"), ink, Margin, StoreResult.Cancelled);
        BuyButton = AddButton(sheet, Texts.Get("Store_Buy"), ink, SKColors.White, Margin + InnerWidth - ButtonWidth, StoreResult.Paid);

        var fail = AddBox(sheet, SKColors.White, 340, 600, 400, 96);
        AddText(fail, Texts.Get("Store_SimulateFailure"), 32, grey, 0, 0, 400, 96);
        FailButton = fail.Add<Button>(button => button.Clicked = () => Choose(StoreResult.Failed));
    }

    static SceneObject AddBox(SceneObject parent, SKColor color, float x, float y, float width, float height)
    {
        var box = Picture.Add(parent, new Box(color, new SKSize(width, height)), "Box").Object;
        box.Transform.PlaceAt(x, y, width, height);
        return box;
    }

    static Label AddText(SceneObject parent, Phrase text, float size, SKColor color, float x, float y, float width, float height)
    {
        var label = Label.Add(parent, text, new TextStyle("text", size, color));
        label.SmallestSize = 0.6f * size;
        label.Object.Transform.PlaceAt(x, y, width, height);
        return label;
    }

    Button AddButton(SceneObject sheet, Phrase text, SKColor color, SKColor textColor, float x, StoreResult result)
    {
        var box = AddBox(sheet, color, x, 420, ButtonWidth, 132);
        AddText(box, text, 48, textColor, 0, 0, ButtonWidth, 132);
        return box.Add<Button>(button => button.Clicked = () => Choose(result));
    }

    sealed record Box(SKColor Color, SKSize Area) : Art
    {
        public override SKSize Size => Area;

        public override void Paint(SKCanvas canvas)
        {
            using var paint = new SKPaint { Color = Color };
            canvas.DrawRect(SKRect.Create(Area), paint);
        }
    }

    sealed record Dimming(SKSize Area) : Art, IExtendsPastScreen
    {
        public override SKSize Size => Area;

        public Art Around(SKSize window) => this with { Area = window };

        public override void Paint(SKCanvas canvas) => new Box(SKColors.Black.WithAlpha(170), Area).Paint(canvas);
    }
}
