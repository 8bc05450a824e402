namespace Client;

/// <summary>Leads into every packaged zoo, and home again.</summary>
static class JumpPage
{
    public static void Build(Node page)
    {
        var below = page.Buttons(0, 0, 408, 204, LocalDataSaver.Zoos.Select(zoo => (zoo, (Action)(() => Jump.ToZoo(zoo)))));
        if (Jump.IsAway) page.Press("back to my own zoo", 0, below, 270, Jump.Home);
    }
}
