/*
 * Fills a popup with one scrolling list, in which each chain from the loaded resources becomes an
 * entry. The list asks an entry for its height, for a view and to fill that view, and the entry
 * passes the work on to the chain view. HeightOf and Setup have to agree on columns and sizes,
 * since the height is computed without building the row.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Game.Qa;

/// <summary>Lists every item with its code, a chain to a row. A tap copies the code.</summary>
public sealed class QAToolItemViewer : FramedPopup
{
    public QAToolItemViewer()
    {
        var list = new ScrollableDynamicList { Spacing = 16 };
        list.Elements.AddRange(ResourcesPack.instance.runtimeChainObjects.Select(static chain => new Entry(chain)));
        Frame = PopupFrame.Build("Items", new(1130, 1800), Dismiss, new("Chains") { list });
    }

    sealed class Entry(ChainObject chain) : ScrollableListElement<QAToolWChain>
    {
        protected internal override float GetHeight(float width) => QAToolWChain.HeightOf(chain);

        protected override QAToolWChain BuildView() => new();

        protected override void Fill(QAToolWChain view) => view.Setup(chain);
    }

    sealed class QAToolWChain : Component
    {
        const int Columns = 7;
        const float NameHeight = 56, ItemHeight = 170;

        /// <summary>
        /// Adding Columns - 1 before the division rounds the row count up: 8 items give 14 / 7 = 2
        /// rows and a height of 56 + 340 = 396, while an empty chain keeps just its name.
        /// </summary>
        public static float HeightOf(ChainObject chain) => NameHeight + ItemHeight * ((chain.currentItems.Length + Columns - 1) / Columns);

        public void Setup(ChainObject chain)
        {
            var items = new Node("Items", Layout.Fill(0, NameHeight, 0, 0)) { new Grid(Columns, new(146, ItemHeight)) { Align = new(0, 1) } };
            foreach (var item in chain.currentItems.OfType<ItemObject>()) items.Add(QAToolWItem(item.currentItemData));
            // Clearing first lets a view take another chain without keeping the previous one's
            // nodes.
            Node.Clear();
            Node.Add(new Node("Chain", Layout.Top(NameHeight)) { new Label(Theme.Number, chain.chainName) { Align = new(0, 0.5f) } });
            Node.Add(items);
        }

        static Node QAToolWItem(ItemData item)
        {
            var icon = new Picture((Sprite?)null);
            item.GetSprite(sprite => icon.Sprite = sprite);
            return new(item.itemCode)
            {
                new Button(() => Stage.Application.Device.Clipboard = item.itemCode),
                new Node("Icon", Layout.At(0.5f, 1, 112, 112)) { icon },
                new Node("Code", Layout.Bottom(50)) { new Label(Theme.Faint, item.itemCode) },
            };
        }
    }
}
