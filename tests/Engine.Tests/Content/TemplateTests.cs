/*
 * Checks how XML texts become templates, copies of them and whole scenes, and what is reported
 * when a text is wrong. The constructor puts a shared DialogFrame into m_files and hands these
 * files to the library; the tests then add their own files and ask for a template by name, so the
 * library has to see files that are added after it got the collection. Faults end up in m_faults,
 * which a good text must leave empty. The components at the end are the material: the library
 * fills their properties from attributes, child elements and object ids, and calls their private
 * methods by name.
 */
namespace TavinWendle.Tests.Content;

public sealed class TemplateTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly LooseFiles m_files = new();
    private readonly List<string> m_faults = [];

    public TemplateTests()
    {
        // Field initialisers run before this body, so the headless game is there before the
        // library is touched. Faults are kept as text, because the tests compare the full message.
        Library.Current.Report = fault => m_faults.Add(fault.ToString());
        m_files.Add("""
            <picture size="520 420">
              <picture id="title" pos="0 165"/>
              <node id="buttonsPanel" pos="0 -150 2" tag="panel"/>
              <push id="closeButton" click="OnButtonClose"/>
            </picture>
            """, "DialogFrame.xml");
        Library.Current.Add(m_files);
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_template_made_from_another_one_wires_to_its_parts()
    {
        // The name in "use" has a folder in front and no capitals, yet must find DialogFrame.xml.
        // The "set" element changes the title inside the frame that was taken over.
        m_files.Add("""
            <use t="Dialogs/dialogframe" tag="box">
              <MessageBox button="DialogButton" shown="Loud Quiet" places="1,2 3,4">
                <lines speaker="Tavin" at="10 20">Roofs grow back.</lines>
                <lines speaker="Bober"/>
              </MessageBox>
              <set id="title" words="$dialog.exit.title"/>
            </use>
            """, "MessageBox.xml");
        m_files.Add("<push/>", "DialogButton.xml");

        SceneObject box = Library.Current.Template("MessageBox")!.Copy();
        MessageBox message = box.GetComponent<MessageBox>()!;

        Assert.Empty(m_faults);
        Assert.Equal("MessageBox(Clone)", box.Name);
        // No attribute names the title or the panel: both are required and found because objects
        // in the frame have the property's name as id. Badge is not required, so it stays null
        // without a fault.
        Assert.Same(box.Find("title")!.GetComponent<Picture>(), message.Title);
        Assert.Same(box.Find("buttonsPanel"), message.ButtonsPanel);
        Assert.Null(message.Badge);
        Assert.Equal("DialogButton", message.Button.Host.Name);
        Assert.Equal([Mood.Loud, Mood.Quiet], message.Shown);
        Assert.Equal([new Vector2(1, 2), new Vector2(3, 4)], message.Places);
        // The second line has no text of its own, so Said keeps its empty default and the joined
        // string ends after the colon and blank.
        Assert.Equal(["Tavin: Roofs grow back.", "Bober: "], message.Lines.Select(static line => $"{line.Speaker}: {line.Said}"));
        Assert.Equal("$dialog.exit.title", message.Title.Words);
        Assert.Equal(new Vector3(0, -150, 2), message.ButtonsPanel.LocalPosition);

        // The click was written in DialogFrame, which has no MessageBox. It reaches OnButtonClose
        // because the operation is looked for from the button upwards, and the box made from the
        // frame holds that component.
        box.Find("closeButton")!.GetComponent<Push>()!.Click!.Run();
        Assert.Equal(1, message.Closed);
    }

    [Fact]
    public void Loose_files_tell_what_is_wrong_with_them()
    {
        // Three files share the name "fire" when case and folder are ignored. The sound does not
        // clash with the picture, but the second picture does and is reported under its own path;
        // Open.xml is reported because its element is never closed.
        m_files.Add("<sound/>", "sounds/fire.xml");
        m_files.Add("<picture/>", "Fire.xml");
        m_files.Add("<picture/>", "more/fire.xml");
        m_files.Add("<picture>", "Open.xml");

        Assert.Equal("picture", m_files.Find("Fire")?.Name.LocalName);
        Assert.Equal(["more/fire.xml", "Open.xml"], m_files.Faults.Select(static fault => fault.Place.File));
    }

    [Fact]
    public void Each_repeats_for_all_combinations()
    {
        // Two values of w times two of piece make four templates, and DialogFrame from the
        // constructor is the fifth name. "{0}" belongs to no variable of the loop, so it must stay
        // as it is.
        m_files.Add("""
            <templates>
              <each w="2 3" piece="A1 B1"><picture name="vaza_World_{w}_{piece}" words="{piece} {0}"/></each>
            </templates>
            """, "WorldPieces.xml");

        Assert.Equal("B1 {0}", Library.Current.Template("vaza_world_3_b1")!.GetComponent<Picture>()!.Words);
        Assert.Equal(5, Library.Current.Names.Count());
    }

    [Fact]
    public void Lists_take_all_objects_of_an_id_and_calls_carry_their_argument()
    {
        // Three objects may share the id "star" because the property of that name is a list. The
        // close button lies inside the used frame and is still found for the Stars component
        // outside it.
        m_files.Add("""
            <node>
              <Stars/>
              <each n="1 2 3"><push id="star" click="OnClickStar {n}"/></each>
              <use t="DialogFrame" id="frame"/>
            </node>
            """, "Rating.xml");

        SceneObject rating = Library.Current.Template("Rating")!.Copy();
        Stars stars = rating.GetComponent<Stars>()!;
        // Index 1 is the second star, whose click was written as "OnClickStar 2"; the 2 arrives as
        // a number, so Clicked becomes 2 and not the index.
        stars.Star[1].Click!.Run();

        Assert.Equal(3, stars.Star.Count);
        Assert.Equal(2, stars.Clicked);
        Assert.Equal("closeButton", stars.CloseButton.Host.Name);
        // The frame's close button waits for whoever will hold the frame.
        Assert.Empty(m_faults);
    }

    [Fact]
    public void A_component_named_again_is_changed_and_a_second_one_is_added()
    {
        // Two equal elements side by side give two components. In the heir, Picture names a
        // component that the base already has, so its size is changed and no second one appears,
        // while the words set on "use" remain.
        m_files.Add("""<picture words="old"><Stars/> <Stars/></picture>""", "Base.xml");
        m_files.Add("""<use t="Base" words="new"><Picture size="3 4"/></use>""", "Heir.xml");

        SceneObject heir = Library.Current.Template("Heir")!;

        Assert.Equal(2, heir.GetComponents<Stars>().Count);
        Assert.Equal("new", Assert.Single(heir.GetComponents<Picture>()).Words);
    }

    [Fact]
    public void Interface_elements_hang_in_their_parents_and_keys_are_translated()
    {
        m_files.Add("""
            <image size="520 420" touch="true" color="#ff000080">
              <text id="title" anchor="top" pos="0 -45" size="440 50" fontSize="38" text="$dialog.exit.title"/>
              <button id="close" anchor="fill 30" click="OnButtonClose"> <Image color="#00000000"/> </button>
              <node id="late" anchor="bottom right" pivot="1 0" size="10 20" order="5"/>
            </image>
            """, "Panel.xml");

        SceneObject panel = Library.Current.Template("Panel")!.Copy();

        // Places count from the parent's centre. The panel is 420 high, so its top is at 210, and
        // 45 below that is 165.
        Assert.Equal(new Vector3(0, 165, 0), panel.Find("title")!.LocalPosition);
        // "fill 30" leaves 30 on every side: 520 - 60 = 460 and 420 - 60 = 360.
        Assert.Equal(new Vector2(460, 360), panel.Find("close")!.GetComponent<UiRect>()!.FullSize);
        Assert.Equal(Color.Clear, Assert.Single(panel.Find("close")!.GetComponents<Image>()).Color);
        // Half of 520 by 420 puts the lower right corner at (260, -210); with no "pos" the element
        // sits right on it.
        Assert.Equal(new Vector3(260, -210, 0), panel.Find("late")!.LocalPosition);
        Assert.True(panel.Find("late")!.GetComponent<Canvas>() is { SortsItself: true, Order: 5 });
        Assert.True(panel.GetComponent<Image>()!.TakesPointer);
        // The title's text is a key, so a Translator was added to it. The panel has no text and
        // must get none.
        Assert.NotNull(panel.Find("title")!.GetComponent<Translator>());
        Assert.Null(panel.GetComponent<Translator>());
    }

    [Fact]
    public void What_people_say_stands_in_the_file_and_gets_a_key()
    {
        List<string> told = [];
        Library.Current.TellWords = (key, words) => told.Add($"{key} = {words}");
        m_files.Add("""
            <node>
              <state id="Hi">
                <Talk>No coins, no roofs.
                  Tavin: Roofs grow back.</Talk>
              </state>
              <Talk>Bye: now.</Talk>
            </node>
            """, "EnglandIntro.xml");

        IReadOnlyList<Talk> talks = Library.Current.Template("EnglandIntro")!.GetComponents<Talk>();

        // The file's name and the state's id make the key, and a further line gets its number as
        // an ending. The speaker stays in front of the key and is not part of the words to
        // translate.
        Assert.Equal(["EnglandIntro.Hi", "Tavin: EnglandIntro.Hi.2"], talks[0].Lines.Split('\n'));
        // Outside a state the component's name takes the place of the id, hence
        // "EnglandIntro.Talk". "Bye" is cut off as a speaker, so just "now." is told.
        Assert.Equal(["EnglandIntro.Hi = No coins, no roofs.", "EnglandIntro.Hi.2 = Roofs grow back.", "EnglandIntro.Talk = now."], told);
    }

    [Fact]
    public void A_scene_joins_objects_of_different_files()
    {
        // John.xml holds no such object itself. The "@" lets the door be found in the finished
        // scene, where the loop in MapEngland.xml makes it.
        m_files.Add("""<node><Opener door="@Level (13)"/></node>""", "John.xml");
        m_files.Add("""
            <scene>
              <use t="John"/>
              <node name="Levels"> <each n="12 13"><push name="Level ({n})"/></each> </node>
              <Stars closeButton="last"/> <push id="last"/>
            </scene>
            """, "MapEngland.xml");
        Scene.Source = new ContentScenes(Library.Current);

        Scene.Load("MapEngland");
        // The scene is not expected to be there right after Load, so frames run until its name has
        // changed.
        m_game.Until(static () => Scene.Name == "MapEngland");

        Assert.Equal("Levels/Level (13)", Scene.Find<Opener>()!.Door!.Host.Path);
        Assert.Equal("last", Scene.Find<Stars>()!.CloseButton.Host.Name);
        // The bare Stars element gets an object of its own, named after the component, and the
        // tops keep the order of the file.
        Assert.Equal(["John", "Levels", "Stars", "last"], Scene.Tops.Select(static top => top.Name));
        Assert.Empty(m_faults);
    }

    [Theory]
    [InlineData("<node>\n <Star/></node>", "X.xml(2): there is no component \"Star\"; did you mean \"Stars\"?")]
    [InlineData("<pictur/>", "X.xml(1): there is no element \"pictur\"; did you mean \"picture\"?")]
    [InlineData("<picture worts='a'/>", "X.xml(1): no component here has \"worts\"; did you mean \"words\"?")]
    [InlineData("<picture size='a b'/>", "X.xml(1): size: \"a\" is no number")]
    [InlineData("<use t='DialogFame'/>", "X.xml(1): there is no template \"DialogFame\"; did you mean \"DialogFrame\"?")]
    [InlineData("<node> <use t='X'/> </node>", "X.xml(1): the template \"X\" contains itself")]
    [InlineData("<node>\n <each n='1 2'>\n <Opener door='dor{n}'/> </each> <push id='door1'/> </node>", "X.xml(3): there is no object or template \"dor1\"; did you mean \"door1\"?")]
    [InlineData("<push id='a'><MessageBox shown='loud' button='a'/><picture id='title'/><node id='buttonsPanel'/></push>", "X.xml(1): shown: there is no Mood \"loud\"; did you mean \"Loud\"?")]
    [InlineData("<node> <Stars/> <push/> </node>", "X.xml(1): Stars needs one Push as \"closeButton\", and nothing fits; write closeButton=\"...\" or give an object this id")]
    [InlineData("<node><Stars closeButton='a'/> <push id='a' click='OnClickStr'/></node>", "X.xml(1): no object from here upwards has the operation \"OnClickStr\"; did you mean \"OnClickStar\"?")]
    public void A_fault_names_the_place_and_the_cure(string text, string message)
    {
        // The number in brackets is the line within this text, counted from 1, which is why some
        // cases contain a line break. The name "X" matters too: one case uses the template "X"
        // inside itself.
        m_files.Add(text, "X.xml");

        Library.Current.Template("X");

        // One mistake may bring further faults, as in the loop that asks for both "dor1" and
        // "dor2", so the first message alone is compared.
        Assert.Equal(message, m_faults[0]);
    }
}

/// <summary>
/// In lower case the name stands for an element that makes an object with this component; written
/// as "Picture" inside another element, it addresses the component.
/// </summary>
[ContentName("picture")]
public sealed class Picture : Component
{
    [Doc("Width and height.")] public Vector2 Size { get; set; }
    [Doc("What it says."), Words] public string Words { get; set; } = "";
}

[ContentName("push")]
public sealed class Push : Component
{
    [Doc("Called when it is clicked.")] public Call? Click { get; set; }
}

/// <summary>
/// The names are matched with their case: "Loud" is taken from a file, "loud" is a fault.
/// </summary>
public enum Mood { Quiet, Loud }

public sealed class Line
{
    [Doc("Who speaks.")] public string Speaker { get; set; } = "";
    [Doc("Where.")] public Vector2 At { get; set; }
    [Doc("What."), Words] public string Said { get; set; } = "";
}

/// <summary>
/// Has one property for each way of being filled: a required component, a required object, a
/// template to copy from, an optional one, a list of enum values, an array of vectors and a list of
/// nested elements. The required ones start as null and rely on the library to fill them or report
/// a fault.
/// </summary>
public sealed class MessageBox : Component
{
    [Required, Doc("The heading.")] public Picture Title { get; set; } = null!;
    [Required, Doc("Holds the buttons.")] public SceneObject ButtonsPanel { get; set; } = null!;
    [Required, Doc("What a button is made from.")] public Push Button { get; set; } = null!;
    [Doc("Shown in a corner.")] public Picture? Badge { get; set; }
    [Doc("How it is shown.")] public List<Mood> Shown { get; set; } = [];
    [Doc("Where it is shown.")] public Vector2[] Places { get; set; } = [];
    [Doc("What is said.")] public List<Line> Lines { get; set; } = [];

    public int Closed { get; private set; }

    /// <summary>
    /// Nothing here calls it directly; the click attribute in DialogFrame finds it by its name, so
    /// renaming it breaks that text.
    /// </summary>
    private void OnButtonClose() => Closed++;
}

public sealed class Stars : Component
{
    [Doc("All stars.")] public List<Push> Star { get; set; } = [];
    [Required, Doc("Closes the rating.")] public Push CloseButton { get; set; } = null!;

    public int Clicked { get; private set; }

    private void OnClickStar(int star) => Clicked = star;
}

public sealed class Translator : Component, ITranslatesText;

/// <summary>
/// With AsKeys the property holds keys after reading, while the words themselves go to the
/// library's TellWords.
/// </summary>
public sealed class Talk : Component
{
    [Doc("What is said."), Words(AsKeys = true)] public string Lines { get; set; } = "";
}

[ContentName("state")]
public sealed class StateElement : IContentElement
{
    public void Read(System.Xml.Linq.XElement element, ContentElement place)
    {
        // Hands the children on as components in their order, so a Talk inside a state is read
        // like one that stands outside.
        foreach (System.Xml.Linq.XElement part in element.Elements())
        {
            place.ReadComponent(part);
        }
    }
}

public sealed class Opener : Component
{
    /// <summary>
    /// May be left out, but a name that is written and not found is still a fault, as the "dor1"
    /// case shows.
    /// </summary>
    [Doc("What it opens.")] public Push? Door { get; set; }
}
